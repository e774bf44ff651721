import './flight.css';
import { byId, el, need } from '../../base/dom.ts';
import { calm } from '../../base/motion.ts';

// Cards and chips on their way over the stage. Only transform and opacity move, so flights stay
// smooth however many there are; they take no pointer and clean up after themselves.

export interface Point {
  x: number;
  y: number;
}

interface Flight {
  from: Point;
  to: Point;
  ms?: number;
  /** Waits so long before it starts; until then it is not seen. */
  delay?: number;
  easing?: string;
  /** Size and turn at the start and at the end. */
  scale?: [from: number, to: number];
  turn?: [from: number, to: number];
  fade?: boolean;
  /** When it leaves and when it has landed: the moments for a sound. */
  leaves?(): void;
  lands?(): void;
}

/** The page's own layer for flights, or one of ours over everything on the stage. */
function layer(): HTMLElement {
  const known = byId('fly');
  if (known) return known;
  const made = el('div', { id: 'fly' });
  need('stage').append(made);
  return made;
}

/**
 * Moves a thing from one stage point to another, centred on both. Later ones fly above earlier
 * ones, as they will lie. It is gone when it lands: by then the table itself shows it.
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
    leaves,
    lands,
  }: Flight,
): Promise<void> {
  const pose = ({ x, y }: Point, end: 0 | 1) =>
    `translate(${x}px, ${y}px) translate(-50%, -50%) rotate(${turn[end]}deg) scale(${scale[end]})`;
  thing.classList.add('flying');
  thing.setAttribute('aria-hidden', 'true');
  layer().append(thing);
  const timer = leaves && setTimeout(leaves, delay);
  const way = thing.animate(
    [
      { transform: pose(from, 0), opacity: 1 },
      { transform: pose(to, 1), opacity: fade ? 0 : 1 },
    ],
    { duration: calm() ? 1 : ms, delay, easing, fill: 'forwards' },
  );
  // A hidden page may never end its animations.
  const late = new Promise(done => setTimeout(done, delay + ms + 200));
  await Promise.race([way.finished.catch(() => clearTimeout(timer)), late]);
  thing.remove();
  lands?.();
}
