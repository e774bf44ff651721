import './rack.css';
import { el } from '../../../base/dom.ts';
import { rovingFocus } from '../../../base/roving.ts';
import { middle, stageScale, TREMBLE } from '../../../base/stage.ts';
import { arrive, type Point, travelled } from './flight.ts';
import { emptyRack, keep, lay, move, type Places } from './places.ts';
import { dress, type Looks } from './tile.ts';

/** Where the places of a rack lie, in points from its upper left corner. */
export interface Shelves {
  columns: number;
  left: number;
  step: number;
  tops: readonly [upper: number, lower: number];
  wide: number;
  high: number;
}

/** A tile let go this far beside the rack still finds its place. */
const REACH = { above: 80, below: 80, left: 50, right: 40 };
const CHOSEN_LIFT = 16;
const DEAL_MS = 28;

/** The place whose column and shelf lie under a point of the rack; −1 beside it. */
export function placeAt({ x, y }: Point, { columns, left, step, tops, high }: Shelves): number {
  const bottom = tops[1] + high;
  if (y < -REACH.above || y > bottom + REACH.below) return -1;
  if (x < -REACH.left || x > left + columns * step + REACH.right) return -1;
  const column = Math.min(columns - 1, Math.max(0, Math.floor((x - left) / step)));
  return y < (tops[0] + bottom) / 2 ? column : columns + column;
}

export interface Shown {
  hand: readonly number[];
  /** Tiles that lie elsewhere for now; their places stay free. */
  away: readonly number[];
  chosen: readonly number[];
  /** Taken in this turn and still to be used. */
  due: number | null;
  /** All that were taken in this turn. */
  lent: readonly number[];
}

interface RackOptions {
  host: HTMLElement;
  shelves: Shelves;
  looks: Looks;
  /** A tap on a tile, or a key. */
  tap(tile: number): void;
  /** The player has put a tile elsewhere. */
  moved(): void;
}

/**
 * The player's tiles on their two shelves. They can be dragged, tapped and moved with the arrow
 * keys; the arrangement lives here and nowhere else.
 */
export function rack({ host, shelves, looks, tap, moved }: RackOptions) {
  const buttons = new Map<number, HTMLButtonElement>();
  const spot = el('div', { class: 'spot', hidden: true });
  let places: Places = emptyRack(shelves.columns);
  let shown: Shown = { hand: [], away: [], chosen: [], due: null, lent: [] };
  let held: { tile: number; start: PointerEvent; lifted: boolean; to: number } | undefined;
  /** The end of a drag also counts as a click, which is no tap. */
  let dragged = false;
  host.classList.add('rack');
  host.append(spot);
  const enter = rovingFocus(host);

  /** What came last stays marked until the player does something with the tiles. */
  const mark = (tiles: readonly number[]) => {
    for (const [tile, button] of buttons) button.classList.toggle('new', tiles.includes(tile));
  };
  const handled = () => {
    mark([]);
    moved();
  };

  /** With more tiles than places they overlap. */
  const geometry = (): Shelves => {
    const columns = places.length / 2;
    return { ...shelves, columns, step: (shelves.step * shelves.columns) / columns };
  };
  const pointOf = (place: number): Point => {
    const { columns, left, step, tops } = geometry();
    return { x: left + (place % columns) * step, y: tops[place < columns ? 0 : 1] };
  };
  const put = (element: HTMLElement, { x, y }: Point) => {
    element.style.translate = `${x}px ${y}px`;
  };

  const arrange = (order: Places) => {
    for (const [place, tile] of order.entries()) {
      const button = tile === null ? undefined : buttons.get(tile);
      if (!button || tile === null || (held?.lifted && held.tile === tile)) continue;
      const { x, y } = pointOf(place);
      put(button, { x, y: shown.chosen.includes(tile) ? y - CHOSEN_LIFT : y });
    }
  };

  const addTile = (tile: number): HTMLButtonElement => {
    const button = el('button', {
      type: 'button',
      onClick: () => {
        if (!dragged) {
          mark([]);
          tap(tile);
        }
        dragged = false;
      },
      onPointerdown: (event: PointerEvent) => grab(tile, event),
      onKeydown: (event: KeyboardEvent) => carry(tile, event),
    });
    button.style.setProperty('--w', `${shelves.wide}px`);
    button.style.setProperty('--h', `${shelves.high}px`);
    buttons.set(tile, button);
    host.append(button);
    return button;
  };

  // ---- dragging

  const grab = (tile: number, event: PointerEvent) => {
    if (event.button !== 0 || !event.isPrimary || held) return;
    dragged = false;
    held = { tile, start: event, lifted: false, to: -1 };
    buttons.get(tile)?.setPointerCapture(event.pointerId);
  };

  const follow = (event: PointerEvent) => {
    if (!held || !event.isPrimary) return;
    const button = buttons.get(held.tile);
    const { x, y } = travelled(held.start, event);
    if (!button || (!held.lifted && Math.hypot(x, y) * stageScale() < TREMBLE)) return;
    const from = places.indexOf(held.tile);
    const home = pointOf(from);
    if (!held.lifted) {
      held.lifted = true;
      button.classList.add('held');
    }
    put(button, { x: home.x + x, y: home.y + y });

    const centre = { x: home.x + x + shelves.wide / 2, y: home.y + y + shelves.high / 2 };
    const to = placeAt(centre, geometry());
    if (to === held.to) return;
    held.to = to;
    spot.hidden = to < 0;
    if (to >= 0) put(spot, pointOf(to));
    // The others make room before the tile is let go.
    arrange(to < 0 || to === from ? places : move(places, from, to));
  };

  const letGo = (drop: boolean) => {
    if (!held) return;
    const { tile, lifted, to } = held;
    held = undefined;
    if (!lifted) return;
    dragged = drop;
    spot.hidden = true;
    buttons.get(tile)?.classList.remove('held');
    const from = places.indexOf(tile);
    if (drop && to >= 0 && to !== from) {
      places = move(places, from, to);
      handled();
    }
    arrange(places);
  };

  host.addEventListener('pointermove', follow);
  host.addEventListener('pointerup', event => event.isPrimary && letGo(true));
  host.addEventListener('pointercancel', event => event.isPrimary && letGo(false));

  /** Arrows walk from tile to tile; with Shift they take the tile along. */
  const carry = (tile: number, event: KeyboardEvent) => {
    const columns = places.length / 2;
    const way = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns }[event.key];
    if (!way || !event.shiftKey) return;
    event.preventDefault();
    const from = places.indexOf(tile);
    if (places[from + way] === undefined) return;
    places = move(places, from, from + way);
    handled();
    arrange(places);
  };

  return {
    /** Takes the keyboard's focus when its button has just gone. */
    catchFocus: () => enter(),
    /** Draws the hand; new tiles come from the given point of the stage. */
    show(next: Shown, from?: Point): void {
      shown = next;
      places = keep(places, next.hand, shelves.columns);
      if (held && !next.hand.includes(held.tile)) letGo(false);
      for (const [tile, button] of buttons) {
        if (next.hand.includes(tile)) continue;
        button.remove();
        buttons.delete(tile);
      }
      const dealt = buttons.size === 0;
      const fresh = next.hand.filter(tile => !buttons.has(tile));
      for (const tile of next.hand) {
        const button = buttons.get(tile) ?? addTile(tile);
        dress(button, tile, looks);
        button.hidden = next.away.includes(tile);
        button.setAttribute('aria-pressed', String(next.chosen.includes(tile)));
        button.classList.toggle('chosen', next.chosen.includes(tile));
        button.classList.toggle('due', next.due === tile);
        button.classList.toggle('lent', next.due !== tile && next.lent.includes(tile));
      }
      spot.style.width = `${shelves.wide}px`;
      spot.style.height = `${shelves.high}px`;
      arrange(places);
      if (fresh.length > 0) mark(dealt ? [] : fresh);
      for (const [i, tile] of fresh.entries()) arrive(buttons.get(tile)!, from, i * DEAL_MS);
    },
    /** The tile's middle on the stage. */
    at(tile: number): Point | undefined {
      const button = buttons.get(tile);
      return button && middle(button);
    },
    /** Lays the tiles out anew in these groups. */
    sort(groups: readonly number[][]): void {
      places = lay(groups, places.length / 2);
      arrange(places);
    },
    /** Forgets where the tiles lay. */
    clear(): void {
      letGo(false);
      places = emptyRack(shelves.columns);
      for (const button of buttons.values()) button.remove();
      buttons.clear();
    },
  };
}
