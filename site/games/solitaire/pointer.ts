import {
  bestTarget,
  findCard,
  legal,
  type PileId,
  pileOf,
  type Source,
} from '../../../logic/cards/solitaire.ts';
import { need } from '../../base/dom.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
import { followPointers } from '../../base/pointers.ts';
import { stageScale, toStage } from '../../base/stage.ts';
import { CARD, dropAt, isStock } from './card-positions.ts';
import { cardUnder, elementOf, highlight, layCards, moveTo, positionOf, shake } from './cards.ts';
import { blocked, currentGame } from './game.ts';

// Control by mouse or finger: a dragged card goes where it is dropped, a tapped card to the best
// pile.

/**
 * Longest movement of a tap, in stage pixels (`points`) and screen pixels (`pixels`). A longer
 * movement is a drag.
 */
const TAP_MOVEMENT = { points: 8, pixels: 5 };

export interface PlayerActions {
  play(from: Source, to: PileId): void;
  draw(): void;
  refused(): void;
}

function isOnStock(event: PointerEvent): boolean {
  const at = toStage(event);
  const card = cardUnder(at);
  return card ? positionOf(card).pile === 'stock' : isStock(at);
}

export function listenToPointer({ play, draw, refused }: PlayerActions): void {
  const table = need('table');
  /**
   * The pile from which a card was played last. The second press of a double click must not play
   * the card below, which may just have been turned.
   */
  let left: PileId | undefined;
  const uncovering = followAction();

  followPointers(table, event => {
    if (blocked()) return undefined;
    const start = toStage(event);
    if (isOnStock(event)) return { tap: draw, isOn: isOnStock };
    const card = cardUnder(start);
    const from = card && findCard(currentGame(), card);
    if (!from || (from.pile === left && !uncovering.isNoticed(event.timeStamp))) return undefined;
    const currentCards = () =>
      pileOf(currentGame(), from.pile)
        .slice(from.idx)
        .map(({ c }) => c);
    const cards = currentCards();
    const first = positionOf(card);
    /** Distance from the corner of the first card to the pointer. */
    const grab = { x: start.x - first.x, y: start.y - first.y };
    let dragged = false;
    table.setPointerCapture(event.pointerId);

    /** Returns whether a key or another finger has moved the cards since the press began. */
    const isOutdated = () => blocked() || currentCards().join() !== cards.join();
    const target = ({ x, y }: { x: number; y: number }): PileId | undefined => {
      const middle = { x: x - grab.x + CARD.w / 2, y: y - grab.y + CARD.h / 2 };
      return dropAt(currentGame(), middle, pile => legal(currentGame(), from, pile));
    };
    const playTo = (to: PileId) => {
      left = from.pile;
      uncovering.pause(REACTION_MS);
      play(from, to);
    };

    return {
      tap() {
        if (isOutdated()) return;
        const to = bestTarget(currentGame(), from);
        if (to) return playTo(to);
        refused();
        shake(cards);
      },
      drag(event) {
        const at = toStage(event);
        const dx = at.x - start.x;
        const dy = at.y - start.y;
        const least = Math.max(TAP_MOVEMENT.points, TAP_MOVEMENT.pixels / stageScale());
        if (!dragged && (Math.hypot(dx, dy) < least || isOutdated())) return false;
        dragged = true;
        const lean = Math.min(Math.max(dx / 60, -4), 4);
        cards.forEach((card, i) => {
          const element = elementOf(card);
          const { x, y } = positionOf(card);
          element.classList.add('held');
          element.style.zIndex = String(2000 + i);
          moveTo(element, x + dx, y + dy, lean);
        });
        highlight(target(at));
        return true;
      },
      drop(event) {
        highlight();
        for (const card of cards) elementOf(card).classList.remove('held');
        if (!event || isOutdated()) return layCards();
        const to = target(toStage(event));
        if (to) return playTo(to);
        refused();
        layCards();
      },
    };
  });
}
