import { expect, test, vi } from 'vitest';
import { followPointers } from './pointers.ts';

/** The pointer event of each action, and how far the finger is then from where it touched. */
const EVENTS: Record<string, [type: string, moved: number]> = {
  press: ['pointerdown', 0],
  slip: ['pointermove', 10],
  drag: ['pointermove', 40],
  lift: ['pointerup', 40],
  cancel: ['pointercancel', 0],
};

test.each([
  [
    'two taps both count, in the order in which they began',
    'press 1, press 2, lift 2, lift 1',
    'tap 1, tap 2',
  ],
  ['a finger that slips a little still taps', 'press 1, slip 1, lift 1', 'tap 1'],
  [
    'a resting hand prevents no tap and does not tap itself',
    'press 1, wait, press 2, lift 2, lift 1',
    'tap 2',
  ],
  ['a resting hand prevents no drag', 'press 1, wait, press 2, drag 2, lift 2, lift 1', 'drop 2'],
  [
    'a hand that touches the board before the finger moves prevents no drag',
    'press 1, press 2, drag 1, lift 1',
    'drop 1',
  ],
  [
    'other fingers do nothing during a drag',
    'press 1, drag 1, press 2, drag 2, lift 2, lift 1',
    'drop 1',
  ],
  [
    'a drag continues if another finger is cancelled',
    'press 1, press 2, drag 1, cancel 2, lift 1',
    'drop 1',
  ],
  ['a cancelled drag returns the piece', 'press 1, drag 1, cancel 1', 'return 1'],
  [
    'a new press returns a piece whose finger is gone',
    'press 1, drag 1, press 1, lift 1',
    'return 1, tap 1',
  ],
])('%s', (_, actions, expected) => {
  const board = document.createElement('div');
  document.body.replaceChildren(board);
  const done: string[] = [];
  followPointers(board, ({ pointerId }) => ({
    tap: () => done.push(`tap ${pointerId}`),
    drag: () => true,
    drop: event => done.push(`${event ? 'drop' : 'return'} ${pointerId}`),
  }));
  let now = 0;
  for (const [action, finger] of actions.split(', ').map(each => each.split(' '))) {
    now += action === 'wait' ? 900 : 10;
    if (action === 'wait') continue;
    const [type, clientX] = EVENTS[action];
    const pointerId = Number(finger);
    const touch = { pointerType: 'touch', pointerId, isPrimary: pointerId === 1, buttons: 1 };
    const event = new PointerEvent(type, { ...touch, clientX, bubbles: true });
    Object.defineProperty(event, 'timeStamp', { value: now });
    board.dispatchEvent(event);
  }
  expect(done.join(', ')).toBe(expected);
});

test.each([
  ['a finger that has slid away does not tap', 'touch', [40], 0],
  ['a finger that has slid away and returned does not tap', 'touch', [40, 0], 0],
  ['a mouse that is released beside the pressed square does not tap', 'mouse', [40], 0],
  ['a mouse that is released on the pressed square taps', 'mouse', [40, 20], 1],
])('%s', (_, pointerType, path, taps) => {
  const board = document.createElement('div');
  document.body.replaceChildren(board);
  const tap = vi.fn();
  followPointers(board, () => ({ tap, isOn: ({ clientX }) => clientX < 30 }));
  const send = (type: string, clientX: number) =>
    board.dispatchEvent(
      new PointerEvent(type, { pointerType, clientX, buttons: 1, isPrimary: true, bubbles: true }),
    );
  send('pointerdown', 0);
  for (const clientX of path) send('pointermove', clientX);
  send('pointerup', path.at(-1)!);
  expect(tap).toHaveBeenCalledTimes(taps);
});
