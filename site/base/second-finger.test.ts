import { expect, test, vi } from 'vitest';
import './second-finger.ts';

const TAP = { html: '<button><i></i></button>', fingers: [1, 2], at: 'i', ms: 100, moved: 0 };

test.each([
  ['taps of two fingers at the same time both click', {}, 2],
  ['the browser itself sends the click of a single finger', { fingers: [1] }, 0],
  ['a tap clicks while another finger is outside the frame of the page', { fingers: [2] }, 1],
  ['a finger that has left the button does not click', { at: 'div' }, 0],
  ['a long press does not click', { ms: 900 }, 0],
  ['a drag that ends on the same button does not click', { moved: 40 }, 0],
  ['a disabled button is not clicked', { html: '<button disabled><i></i></button>' }, 0],
  ['a link that looks like a button is clicked', { html: '<a class="button"><i></i></a>' }, 2],
  ['another link is not clicked', { html: '<a><i></i></a>' }, 0],
])('%s', (_, change, clicks) => {
  const { html, fingers, at, ms, moved } = { ...TAP, ...change };
  document.body.innerHTML = `${html}<div></div>`;
  const control = document.body.firstElementChild!;
  const press = vi.fn();
  control.addEventListener('click', event => press((event as MouseEvent).detail, event.timeStamp));
  document.elementFromPoint = () => document.querySelector(at);
  const send = (type: string, pointerId: number, timeStamp: number, clientX = 0) => {
    const touch = { pointerType: 'touch', isPrimary: pointerId === 1, pointerId, clientX };
    const event = new PointerEvent(type, { ...touch, bubbles: true });
    Object.defineProperty(event, 'timeStamp', { value: timeStamp });
    control.firstElementChild!.dispatchEvent(event);
  };
  for (const finger of fingers) send('pointerdown', finger, 0);
  for (const finger of fingers) send('pointerup', finger, ms, moved);
  expect(press.mock.calls).toEqual(Array(clicks).fill([1, 100]));
});

test('two taps count in the order in which they began, even if the second finger is lifted first', () => {
  document.body.innerHTML = '<button>HOLD</button><button>START</button>';
  const [hold, start] = document.querySelectorAll('button');
  const pressed: string[] = [];
  hold.addEventListener('click', () => pressed.push('HOLD'));
  // Some buttons react before the click.
  start.addEventListener('pointerup', () => pressed.push('START'));
  document.elementFromPoint = x => (x === 0 ? hold : start);
  const send = (type: string, button: Element, pointerId: number) => {
    const touch = { pointerType: 'touch', isPrimary: pointerId === 1, pointerId };
    const clientX = button === hold ? 0 : 100;
    button.dispatchEvent(new PointerEvent(type, { ...touch, clientX, bubbles: true }));
  };
  send('pointerdown', hold, 1);
  send('pointerdown', start, 2);
  send('pointerup', start, 2);
  send('pointerup', hold, 1);
  expect(pressed).toEqual(['HOLD', 'START']);
});
