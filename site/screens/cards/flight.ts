import './flight.css';
import { byId, el, need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';

// Animates cards and chips that fly across the stage. Only transform and opacity change, so many
// flights at once stay smooth. Flying elements ignore the pointer and remove themselves.

export interface Point {
  x: number;
  y: number;
}

interface Flight {
  from: Point;
  to: Point;
  ms?: number;
  /** Milliseconds until the flight starts; the element is invisible before. */
  delay?: number;
  easing?: string;
  /** Scale and rotation at the start and at the end of the flight. */
  scale?: [from: number, to: number];
  turn?: [from: number, to: number];
  fade?: boolean;
  /** Called at take-off and at landing, for example to play a sound. */
  onStart?(): void;
  onLanded?(): void;
}

/**
 * Returns the page's own layer for flying elements, or adds one above everything else on the stage.
 */
function layer(): HTMLElement {
  const known = byId('fly');
  if (known) return known;
  const made = el('div', { id: 'fly' });
  need('stage').append(made);
  return made;
}

/**
 * Moves an element from one stage point to another, centred on both; later flights are drawn above
 * earlier ones. The element is removed when it lands, because from then on the table itself shows
 * the card or chip.
 */
export async function fly(
  thing: HTMLElement,
  {
    from,
    to,
    ms = 450,
    delay = 0,
    easing = 'cubic-bezier(.3,.7,.3,1)',
    scale = [1, 1],
    turn = [0, 0],
    fade = false,
    onStart,
    onLanded,
  }: Flight,
): Promise<void> {
  const pose = ({ x, y }: Point, end: 0 | 1) =>
    `translate(${x}px, ${y}px) translate(-50%, -50%) rotate(${turn[end]}deg) scale(${scale[end]})`;
  thing.classList.add('flying');
  thing.setAttribute('aria-hidden', 'true');
  layer().append(thing);
  const timer = onStart && setTimeout(onStart, delay);
  const way = thing.animate(
    [
      { transform: pose(from, 0), opacity: 1 },
      { transform: pose(to, 1), opacity: fade ? 0 : 1 },
    ],
    { duration: reducedMotion() ? 1 : ms, delay, easing, fill: 'forwards' },
  );
  // In a background tab the animation may never finish, so a timeout ends the flight.
  const late = new Promise(done => setTimeout(done, delay + ms + 200));
  await Promise.race([way.finished.catch(() => clearTimeout(timer)), late]);
  thing.remove();
  onLanded?.();
}
