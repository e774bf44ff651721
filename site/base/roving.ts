// A board is one stop of the Tab key; from there the arrow keys go from place to place.

const ARROWS: Record<string, [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
/** Before the first press browsers would mark the focus that a page sets by itself. */
let pressed = false;
for (const press of ['keydown', 'pointerdown']) {
  const hear = () => {
    pressed = true;
  };
  document.addEventListener(press, hear, { capture: true, once: true });
}

/** Places straight ahead are preferred to nearer ones off the way. */
const ASIDE = 3;

interface Point {
  x: number;
  y: number;
}
const centre = (place: Element): Point => {
  const { x, y, width, height } = place.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
};

/** The next place that way; `from` itself is never an answer. */
export function ahead(from: Point, places: Point[], [dx, dy]: [x: number, y: number]): number {
  const costs = places.map(({ x, y }) => {
    const along = (x - from.x) * dx + (y - from.y) * dy;
    const aside = Math.abs((x - from.x) * dy) + Math.abs((y - from.y) * dx);
    return along > 1 && along >= aside / ASIDE ? along + ASIDE * aside : Number.POSITIVE_INFINITY;
  });
  const best = Math.min(...costs);
  return Number.isFinite(best) ? costs.indexOf(best) : -1;
}

/**
 * Joins the buttons of a board, also those that come later. Whatever is disabled, by `aria-disabled`
 * too, is passed over, and without Shift what matches `between`. Answers how the keyboard enters, at
 * another place than last time where one is given.
 */
export function rovingFocus(board: HTMLElement, between?: string): (place?: HTMLElement) => void {
  let stop: HTMLElement | undefined;
  let last: Point | undefined;

  const places = () => [
    ...board.querySelectorAll<HTMLElement>('button:not(:disabled, [aria-disabled=true], [hidden])'),
  ];
  const nearest = (list: HTMLElement[], { x, y }: Point) => {
    const far = list.map(centre).map(at => Math.hypot(at.x - x, at.y - y));
    return list[far.indexOf(Math.min(...far))];
  };
  let open = places();
  const settle = () => {
    const closed = open.length === 0;
    open = places();
    if (open.length > 0 && !(stop && open.includes(stop)))
      stop = last ? nearest(open, last) : open[0];
    for (const place of board.querySelectorAll('button')) {
      const index = place === stop ? 0 : -1;
      if (place.tabIndex !== index) place.tabIndex = index;
    }
    if (closed) take();
  };
  // Whoever may play again, or for the first time, is at the board at once.
  const take = () => {
    const covered = board.closest('[inert]');
    if (covered) {
      // Once the window over the board has closed, such as the list of tables.
      const gone = new MutationObserver(() => {
        gone.disconnect();
        take();
      });
      return gone.observe(covered, { attributeFilter: ['inert'] });
    }
    const here = document.activeElement;
    // The button that was pressed for it may just have vanished.
    if (pressed && (here === document.body || here?.closest('[hidden]')))
      stop?.focus({ preventScroll: true });
  };
  const enter = (place = stop) => {
    stop = place;
    settle();
    take();
  };

  board.addEventListener('focusin', ({ target }) => {
    if (!(target instanceof HTMLElement) || !open.includes(target)) return;
    last = centre(target);
    enter(target);
  });
  // With nothing else in focus the arrows belong to the board.
  document.addEventListener('keydown', event => {
    const way = ARROWS[event.key];
    const here = document.activeElement;
    if (!way || event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return;
    if ((here !== document.body && !board.contains(here)) || board.closest('[inert], [hidden]'))
      return;
    const reached = open.filter(place => event.shiftKey || !between || !place.matches(between));
    const next = board.contains(here)
      ? reached[ahead(centre(here!), reached.map(centre), way)]
      : stop;
    if (!next) return;
    event.preventDefault();
    next.focus();
  });
  new MutationObserver(settle).observe(board, {
    childList: true,
    subtree: true,
    attributeFilter: ['disabled', 'aria-disabled', 'hidden'],
  });
  settle();
  return enter;
}
