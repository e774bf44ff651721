import { expect, test, vi } from 'vitest';
import './second-finger.ts';

const TAP = { isPrimary: false, at: 'button', ms: 100, moved: 0, disabled: false };

test.each([
  ['a tap by a second finger clicks the button', {}, 1],
  ['the browser itself sends the click of the first finger', { isPrimary: true }, 0],
  ['a finger that has left the button does not click', { at: 'div' }, 0],
  ['a long press does not click', { ms: 900 }, 0],
  ['a drag that ends on the same button does not click', { moved: 40 }, 0],
  ['a disabled button is not clicked', { disabled: true }, 0],
])('%s', (_, change, clicks) => {
  const { isPrimary, at, ms, moved, disabled } = { ...TAP, ...change };
  document.body.innerHTML = '<button><span></span></button><div></div>';
  const button = document.querySelector('button')!;
  button.disabled = disabled;
  const press = vi.fn();
  button.addEventListener('click', ({ detail, timeStamp }) => press(detail, timeStamp));
  document.elementFromPoint = () => document.querySelector(at);
  const send = (type: string, timeStamp: number, clientX = 0) => {
    const event = new PointerEvent(type, { isPrimary, pointerId: 5, clientX, bubbles: true });
    Object.defineProperty(event, 'timeStamp', { value: timeStamp });
    button.firstElementChild!.dispatchEvent(event);
  };
  send('pointerdown', 0);
  send('pointerup', ms, moved);
  expect(press.mock.calls).toEqual(Array(clicks).fill([1, 100]));
});
