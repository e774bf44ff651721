import { followAction, REACTION_MS } from './noticed.ts';

// Makes a game board a single tab stop; the arrow keys move between its buttons.

const ARROWS: Record<string, [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
/**
 * Whether boards may take the focus. Until a press has given the focus to an element, browsers show
 * a focus ring when a page sets the focus. Players who use the keyboard need that ring; others would
 * take it for a mark of the game.
 */
let mayFocus = false;
document.addEventListener('keydown', () => (mayFocus = true), { capture: true, once: true });
document.addEventListener('click', () => (mayFocus ||= document.activeElement !== document.body), {
  capture: true,
});

/**
 * Weight of sideways distance: the arrow keys prefer a button straight ahead to a nearer one at an
 * angle.
 */
const SIDEWAYS_WEIGHT = 3;

interface Point {
  x: number;
  y: number;
}
const centre = (element: Element): Point => {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
};

/**
 * Returns the index of the next point in the given direction, or −1; never the starting point
 * itself.
 */
export function ahead(from: Point, points: Point[], [dx, dy]: [x: number, y: number]): number {
  const costs = points.map(({ x, y }) => {
    const along = (x - from.x) * dx + (y - from.y) * dy;
    const aside = Math.abs((x - from.x) * dy) + Math.abs((y - from.y) * dx);
    return along > 1 && along >= aside / SIDEWAYS_WEIGHT
      ? along + SIDEWAYS_WEIGHT * aside
      : Number.POSITIVE_INFINITY;
  });
  const best = Math.min(...costs);
  return Number.isFinite(best) ? costs.indexOf(best) : -1;
}

/**
 * Makes the board's buttons, including later ones, one tab stop; the arrow keys move between them.
 * Disabled buttons are skipped; those that match `between` are reached only with Shift. Returns a
 * function that moves the focus into the board, to the given button or to the last one used.
 */
export function rovingFocus(board: HTMLElement, between?: string): (button?: HTMLElement) => void {
  let stop: HTMLElement | undefined;
  let last: Point | undefined;

  const findButtons = () => [
    ...board.querySelectorAll<HTMLElement>('button:not(:disabled, [aria-disabled=true], [hidden])'),
  ];
  const nearest = (list: HTMLElement[], { x, y }: Point) => {
    const far = list.map(centre).map(at => Math.hypot(at.x - x, at.y - y));
    return list[far.indexOf(Math.min(...far))];
  };
  let open = findButtons();
  /** Detects presses right after the board has taken the focus by itself. */
  const arrival = followAction();
  const updateTabStop = () => {
    const closed = open.length === 0;
    open = findButtons();
    if (open.length > 0 && !(stop && open.includes(stop)))
      stop = last ? nearest(open, last) : open[0];
    for (const button of board.querySelectorAll('button')) {
      const index = button === stop ? 0 : -1;
      if (button.tabIndex !== index) button.tabIndex = index;
    }
    if (closed) takeFocus();
  };
  // Moves the focus to the board as soon as the player can act.
  const takeFocus = () => {
    const covered = board.closest('[inert]');
    if (covered) {
      // Waits until the window that covers the board, such as the table list, has closed.
      const gone = new MutationObserver(() => {
        gone.disconnect();
        takeFocus();
      });
      return gone.observe(covered, { attributeFilter: ['inert'] });
    }
    const here = document.activeElement;
    // Takes the focus only if no other element has it, or if the focused one has just been hidden.
    if (!mayFocus || !stop || !(here === document.body || here?.closest('[hidden]'))) return;
    stop.focus({ preventScroll: true });
    arrival.pause(REACTION_MS);
  };
  const enter = (button = stop) => {
    stop = button;
    updateTabStop();
    takeFocus();
  };

  // A key pressed before the player could notice that the board has the focus was meant for
  // something else. Clicks by keyboard have the `detail` 0.
  board.addEventListener(
    'click',
    event => {
      if (event.detail === 0 && !arrival.isNoticed(event.timeStamp)) event.stopPropagation();
    },
    { capture: true },
  );
  board.addEventListener('focusin', ({ target }) => {
    if (!(target instanceof HTMLElement) || !open.includes(target)) return;
    last = centre(target);
    enter(target);
  });
  // The arrow keys also control the board while no element has the focus.
  document.addEventListener('keydown', event => {
    const way = ARROWS[event.key];
    const here = document.activeElement;
    if (!way || event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return;
    if ((here !== document.body && !board.contains(here)) || board.closest('[inert], [hidden]'))
      return;
    const reached = open.filter(button => event.shiftKey || !between || !button.matches(between));
    const next = board.contains(here)
      ? reached[ahead(centre(here!), reached.map(centre), way)]
      : stop;
    if (!next) return;
    event.preventDefault();
    next.focus();
  });
  new MutationObserver(updateTabStop).observe(board, {
    childList: true,
    subtree: true,
    attributeFilter: ['disabled', 'aria-disabled', 'hidden'],
  });
  updateTabStop();
  return enter;
}
