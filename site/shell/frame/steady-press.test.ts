import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ask } from '../../screens/tables/question.ts';

beforeAll(async () => {
  vi.useFakeTimers();
  await import('./steady-press.ts');
});
afterAll(() => vi.useRealTimers());

const show = (text: string, label = ''): HTMLElement => {
  const control = document.createElement(text ? 'button' : 'canvas');
  control.textContent = text;
  control.ariaLabel = label;
  document.body.replaceChildren(control);
  document.elementFromPoint = () => control;
  return control;
};

beforeEach(() => {
  // Ends the presses of the previous test.
  dispatchEvent(new Event('wheel'));
});

/** Presses a control at the horizontal position `x`; returns whether the press counts. */
function press(control: HTMLElement, afterMs: number, x = 100): boolean {
  const pressed = vi.fn();
  control.addEventListener('pointerdown', pressed, { once: true });
  const event = new PointerEvent('pointerdown', { bubbles: true, cancelable: true, clientX: x });
  vi.advanceTimersByTime(afterMs);
  Object.defineProperty(event, 'timeStamp', { value: performance.now() });
  control.dispatchEvent(event);
  return pressed.mock.calls.length > 0;
}

test.each<[string, string, string, pauses: number[], counts: boolean[]]>([
  ['the second press of a double click', 'BET', 'FOLD', [0, 300], [true, false]],
  ['a double click on the same button', 'HIT', 'HIT', [0, 300], [true, true]],
  ['a deliberate press', 'DEAL', 'DRAW', [0, 600], [true, true]],
  [
    'a player who presses the first button again',
    'HIT',
    'HIT',
    [0, 450, 450, 450],
    [true, true, true, true],
  ],
  ['a click on the felt before a window opens', '', 'LEAVE', [0, 200], [true, false]],
  [
    'a player who keeps pressing',
    'JOACĂ',
    'BANCHER',
    [0, 450, 450, 450, 450],
    [true, false, false, false, true],
  ],
])('%s: %s becomes %s', (_, before, after, [first, ...others], counts) => {
  const results = [press(show(before), first)];
  const next = before === after ? (document.body.firstChild as HTMLElement) : show(after);
  for (const pause of others) results.push(press(next, pause));
  expect(results).toEqual(counts);
});

test('a double click is still recognised if a list has scrolled by itself meanwhile', () => {
  const first = press(show('BET'), 0);
  dispatchEvent(new Event('scroll'));
  expect([first, press(show('FOLD'), 300)]).toEqual([true, false]);
});

test.each([
  ['the mouse moves away, the next press counts', 0, true],
  ['only a resting thumb moves, the double click is still recognised', 7, false],
])('if %s', (_, pointerId, counts) => {
  const first = press(show('BET'), 0);
  dispatchEvent(new PointerEvent('pointermove', { pointerId, clientX: 400 }));
  expect([first, press(show('FOLD'), 300)]).toEqual([true, counts]);
});

test('a quick press on another control beside the first one counts', () => {
  const first = show('5');
  const second = document.createElement('button');
  second.textContent = '8';
  document.body.append(second);
  expect([press(first, 0, 100), press(second, 200, 115)]).toEqual([true, true]);
});

test('a double click answers only one of two questions with the same buttons', () => {
  document.body.innerHTML = `<div id="modal"><b id="mTitle"></b><p id="mText"></p>
    <div id="mBtns"></div></div>`;
  const answer = (afterMs: number) => {
    ask('LEAVE?', 'You give up this hand.', [['YES']]);
    const button = document.querySelector<HTMLElement>('#mBtns button')!;
    document.elementFromPoint = () => button;
    return press(button, afterMs);
  };
  expect([answer(0), answer(300), answer(600)]).toEqual([true, false, true]);
});

/** Presses a key on the focused control, and returns whether the press counts. */
function type(afterMs: number, key = 'Enter'): boolean {
  const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
  vi.advanceTimersByTime(afterMs);
  Object.defineProperty(event, 'timeStamp', { value: performance.now() });
  return (document.activeElement ?? document.body).dispatchEvent(event);
}

test('keys: after + was disabled at the highest stake, quick presses are ignored', () => {
  const plus = show('+') as HTMLButtonElement;
  plus.focus();
  const quick = [type(600), type(200)];
  plus.blur();
  plus.disabled = true;
  expect([...quick, type(200), type(300), type(600)]).toEqual([true, true, false, false, true]);
});

test('keys: Space counts right after Enter has pressed a button that was then hidden', () => {
  const start = show('START');
  start.focus();
  const pressed = type(600);
  start.remove();
  expect([pressed, type(200, ' ')]).toEqual([true, true]);
});

test('keys: a triple press on DRAW does not press DEAL when the button has the focus again', () => {
  const main = show('DRAW') as HTMLButtonElement;
  main.focus();
  const results = [type(600)];
  main.blur();
  main.disabled = true;
  results.push(type(300));
  main.disabled = false;
  main.textContent = 'DEAL';
  main.focus();
  results.push(type(300), type(600));
  expect(results).toEqual([true, false, false, true]);
});

test('keys: quick presses count without a focused control, also after a game took the focus away', () => {
  const undo = show('UNDO');
  undo.getClientRects = () => [new DOMRect()] as unknown as DOMRectList;
  undo.focus();
  const first = type(600, ' ');
  undo.blur();
  expect([first, type(200, ' '), type(200, ' ')]).toEqual([true, true, true]);
});

test('keys: a space bar held since before the focus moved does not press the newly focused card', () => {
  const [before, card] = [document.createElement('button'), document.createElement('button')];
  document.body.replaceChildren(before, card);
  const hold = (target: HTMLElement, repeat: boolean): boolean =>
    target.dispatchEvent(
      new KeyboardEvent('keydown', { key: ' ', repeat, bubbles: true, cancelable: true }),
    );
  vi.advanceTimersByTime(2000);
  expect([hold(before, false), hold(before, true), hold(card, true)]).toEqual([true, true, false]);
});
