import './rack.css';
import { el } from '../../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../../base/noticed.ts';
import { rovingFocus } from '../../../base/roving-focus.ts';
import { DRAG_THRESHOLD, middle, stageScale } from '../../../base/stage.ts';
import { type Arrangement, arrangeGroups, emptyRack, moveTile, updateRack } from './arrangement.ts';
import { arrive, type Point, travelled } from './flight.ts';
import { type Looks, showTile } from './tile.ts';

/** Where the positions of a rack are on the stage, in points from the rack's top-left corner. */
export interface Shelves {
  columns: number;
  left: number;
  step: number;
  tops: readonly [upper: number, lower: number];
  wide: number;
  high: number;
}

/** How far outside the rack a tile can be dropped and still land on it, in points. */
const REACH = { above: 80, below: 80, left: 50, right: 40 };
const CHOSEN_LIFT = 16;
const DEAL_MS = 28;

/** Returns the tile position at a point of the rack, or −1 if the point is too far outside. */
export function positionAt({ x, y }: Point, { columns, left, step, tops, high }: Shelves): number {
  const bottom = tops[1] + high;
  if (y < -REACH.above || y > bottom + REACH.below) return -1;
  if (x < -REACH.left || x > left + columns * step + REACH.right) return -1;
  const column = Math.min(columns - 1, Math.max(0, Math.floor((x - left) / step)));
  return y < (tops[0] + bottom) / 2 ? column : columns + column;
}

export interface Shown {
  hand: readonly number[];
  /**
   * Tiles of the hand that are currently shown elsewhere, such as in a prepared meld. Their
   * positions stay free.
   */
  away: readonly number[];
  chosen: readonly number[];
  /** The tile taken in this turn that the player still has to use. */
  mustUse: number | null;
  /** All tiles taken in this turn. */
  takenNow: readonly number[];
}

interface RackOptions {
  host: HTMLElement;
  shelves: Shelves;
  looks: Looks;
  /** Called when a tile is tapped or activated by keyboard. */
  tap(tile: number): void;
  /** Called when the player has moved a tile to another position. */
  moved(): void;
}

/**
 * Shows the player's tiles on a rack with two shelves. They can be dragged, tapped and moved with
 * the arrow keys. Their arrangement is kept only here; the table's state doesn't contain it.
 */
export function rack({ host, shelves, looks, tap, moved }: RackOptions) {
  const buttons = new Map<number, HTMLButtonElement>();
  const spot = el('div', { class: 'spot', hidden: true });
  let order: Arrangement = emptyRack(shelves.columns);
  let shown: Shown = { hand: [], away: [], chosen: [], mustUse: null, takenNow: [] };
  /**
   * The tile that the player is dragging. `home` is the point from which it was lifted; `to` is the
   * position where it would be dropped now, or −1.
   */
  let held: { tile: number; home: Point; to: number } | undefined;
  /**
   * The browser also sends a click at the end of a drag with a mouse or pen, which must not count as
   * a tap.
   */
  let dragged = false;
  host.classList.add('rack');
  host.append(spot);
  const enter = rovingFocus(host);

  /** Highlights these tiles as new, until the player does something with any tile. */
  const mark = (tiles: readonly number[]) => {
    for (const [tile, button] of buttons) button.classList.toggle('new', tiles.includes(tile));
  };
  const handled = () => {
    mark([]);
    moved();
  };

  /**
   * Returns where the positions are on the stage. If there are more tiles than usual, they overlap.
   */
  const geometry = (): Shelves => {
    const columns = order.length / 2;
    return { ...shelves, columns, step: (shelves.step * shelves.columns) / columns };
  };
  const pointOf = (position: number): Point => {
    const { columns, left, step, tops } = geometry();
    return { x: left + (position % columns) * step, y: tops[position < columns ? 0 : 1] };
  };
  const put = (element: HTMLElement, { x, y }: Point) => {
    element.style.translate = `${x}px ${y}px`;
  };

  const arrange = () => {
    // The other tiles make room before the held one is dropped.
    const next = held && held.to >= 0 ? moveTile(order, order.indexOf(held.tile), held.to) : order;
    for (const [position, tile] of next.entries()) {
      const button = tile === null ? undefined : buttons.get(tile);
      if (!button || tile === null || held?.tile === tile) continue;
      const { x, y } = pointOf(position);
      put(button, { x, y: shown.chosen.includes(tile) ? y - CHOSEN_LIFT : y });
    }
  };

  const addTile = (tile: number): HTMLButtonElement => {
    // The second press of a double click must not deselect the tile that the first one selected.
    const isRepeated = repeatedPress(DOUBLE_CLICK_MS);
    const button = el('button', {
      type: 'button',
      onClick: ({ timeStamp }: Event) => {
        if (!dragged && !isRepeated(timeStamp)) {
          mark([]);
          tap(tile);
        }
        dragged = false;
      },
      onKeydown: (event: KeyboardEvent) => moveByKey(tile, event),
    });
    button.style.setProperty('--w', `${shelves.wide}px`);
    button.style.setProperty('--h', `${shelves.high}px`);
    makeDraggable(tile, button);
    buttons.set(tile, button);
    host.append(button);
    return button;
  };

  // ---- dragging

  /**
   * Lets the player drag a tile. If several fingers are on tiles, the first one that moves drags its
   * tile, because the others may only rest there.
   */
  const makeDraggable = (tile: number, button: HTMLButtonElement) => {
    let press: PointerEvent | undefined;
    const isPress = ({ pointerId }: PointerEvent) => press?.pointerId === pointerId;

    const follow = (event: PointerEvent) => {
      if (!press || !isPress(event) || (held && held.tile !== tile)) return;
      const { x, y } = travelled(press, event);
      if (!held && Math.hypot(x, y) * stageScale() < DRAG_THRESHOLD) return;
      held ??= { tile, home: pointOf(order.indexOf(tile)), to: -1 };
      const at = { x: held.home.x + x, y: held.home.y + y };
      button.classList.add('held');
      put(button, at);

      const centre = { x: at.x + shelves.wide / 2, y: at.y + shelves.high / 2 };
      const to = positionAt(centre, geometry());
      if (to === held.to) return;
      held.to = to;
      spot.hidden = to < 0;
      if (to >= 0) put(spot, pointOf(to));
      arrange();
    };

    const release = (event: PointerEvent) => {
      if (!isPress(event)) return;
      press = undefined;
      if (held?.tile !== tile) return;
      const drops = event.type === 'pointerup';
      dragged = drops && event.pointerType !== 'touch';
      endDrag(drops);
    };

    button.addEventListener('pointerdown', event => {
      if (event.button !== 0 || held?.tile === tile) return;
      dragged = false;
      press = event;
      button.setPointerCapture(event.pointerId);
    });
    button.addEventListener('pointermove', follow);
    button.addEventListener('pointerup', release);
    button.addEventListener('pointercancel', release);
  };

  const endDrag = (drop: boolean) => {
    if (!held) return;
    const { tile, to } = held;
    held = undefined;
    spot.hidden = true;
    buttons.get(tile)?.classList.remove('held');
    const from = order.indexOf(tile);
    if (drop && to >= 0 && to !== from) {
      order = moveTile(order, from, to);
      handled();
    }
    arrange();
  };

  /** Moves a tile with Shift and the arrow keys; without Shift they only move the focus. */
  const moveByKey = (tile: number, event: KeyboardEvent) => {
    const columns = order.length / 2;
    const way = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns }[event.key];
    if (!way || !event.shiftKey) return;
    event.preventDefault();
    const from = order.indexOf(tile);
    if (order[from + way] === undefined) return;
    order = moveTile(order, from, from + way);
    handled();
    arrange();
  };

  return {
    /** Moves the keyboard focus into the rack after the focused button has disappeared. */
    catchFocus: () => enter(),
    /** Draws the hand. New tiles fly in from the point `from` on the stage. */
    show(next: Shown, from?: Point): void {
      shown = next;
      order = updateRack(order, next.hand, shelves.columns);
      if (held && !next.hand.includes(held.tile)) endDrag(false);
      for (const [tile, button] of buttons) {
        if (next.hand.includes(tile)) continue;
        button.remove();
        buttons.delete(tile);
      }
      const dealt = buttons.size === 0;
      const fresh = next.hand.filter(tile => !buttons.has(tile));
      for (const tile of next.hand) {
        const button = buttons.get(tile) ?? addTile(tile);
        showTile(button, tile, looks);
        button.hidden = next.away.includes(tile);
        button.setAttribute('aria-pressed', String(next.chosen.includes(tile)));
        button.classList.toggle('chosen', next.chosen.includes(tile));
        button.classList.toggle('due', next.mustUse === tile);
        button.classList.toggle('lent', next.mustUse !== tile && next.takenNow.includes(tile));
      }
      spot.style.width = `${shelves.wide}px`;
      spot.style.height = `${shelves.high}px`;
      arrange();
      if (fresh.length > 0) mark(dealt ? [] : fresh);
      for (const [i, tile] of fresh.entries()) arrive(buttons.get(tile)!, from, i * DEAL_MS);
    },
    /** Returns the position of a tile's centre on the stage. */
    at(tile: number): Point | undefined {
      const button = buttons.get(tile);
      return button && middle(button);
    },
    /** Arranges the tiles on the rack so that each of these groups lies together. */
    sort(groups: readonly number[][]): void {
      order = arrangeGroups(groups, order.length / 2);
      arrange();
    },
    /** Removes all tiles and forgets their positions. */
    clear(): void {
      endDrag(false);
      order = emptyRack(shelves.columns);
      for (const button of buttons.values()) button.remove();
      buttons.clear();
    },
  };
}
