import { expect, test, vi } from 'vitest';
import { REACTION_MS } from './noticed.ts';
import { ahead, rovingFocus } from './roving-focus.ts';

const square = [0, 1, 2].flatMap(y => [0, 1, 2].map(x => ({ x: 100 * x, y: 100 * y })));
// The corner of a nine men's morris board, two points in line with it, and one on the inner ring.
const ring = [
  { x: 0, y: 0 },
  { x: 300, y: 0 },
  { x: 100, y: 100 },
  { x: 0, y: 300 },
];

test.each<[string, typeof square, number, [number, number], number]>([
  ['moves to the right', square, 4, [1, 0], 5],
  ['moves up', square, 4, [0, -1], 1],
  ['stays at the edge of the board', square, 2, [1, 0], -1],
  ['prefers a point straight ahead to a nearer one at an angle', ring, 0, [1, 0], 1],
  ['moves to a point at an angle if none is straight ahead', ring, 1, [0, 1], 2],
])('arrow key: %s', (_, points, from, way, to) => {
  expect(ahead(points[from], points, way)).toBe(to);
});

test('a board takes the focus only after a press has given it to an element, as browsers would show a focus ring', () => {
  document.body.innerHTML = '<p><button>SIT</button></p><div><button>7</button></div>';
  const [sit, card] = document.querySelectorAll('button');
  const enter = rovingFocus(document.querySelector('div')!);
  for (const type of ['pointerdown', 'click']) document.body.dispatchEvent(new Event(type));
  enter(card);
  expect(document.activeElement).toBe(document.body);
  sit.focus();
  sit.click();
  sit.blur();
  enter(card);
  expect(document.activeElement).toBe(card);
});

test('a key pressed right after the board has taken the focus presses no card', () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  document.body.innerHTML = '<div><button>7</button></div>';
  const hand = document.querySelector('div')!;
  const card = document.querySelector('button')!;
  const play = vi.fn();
  card.addEventListener('click', play);
  document.dispatchEvent(new KeyboardEvent('keydown')); // a board takes the focus only after a press
  document.dispatchEvent(new KeyboardEvent('keyup'));
  rovingFocus(hand)(card);
  expect(document.activeElement).toBe(card);
  card.click();
  expect(play).not.toHaveBeenCalled();
  vi.advanceTimersByTime(REACTION_MS);
  card.click();
  expect(play).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
