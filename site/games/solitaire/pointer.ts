import {
  bestTarget,
  findCard,
  legal,
  type PileId,
  pileOf,
  type Solitaire,
  type Source,
} from '../../../logic/cards/solitaire.ts';
import { need } from '../../base/dom.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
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

interface Held {
  pointer: number;
  from: Source;
  /** The game, and its number of moves, when the card was picked up. */
  game: Solitaire;
  moves: number;
  cards: string[];
  start: { x: number; y: number };
  /** Distance from the corner of the first card to the pointer. */
  grab: { x: number; y: number };
  dragged: boolean;
}

export interface PlayerActions {
  play(from: Source, to: PileId): void;
  draw(): void;
  refused(): void;
}

export function listenToPointer({ play, draw, refused }: PlayerActions): void {
  const table = need('table');
  let held: Held | undefined;
  /**
   * The pile from which a card was played last. The second press of a double click must not play
   * the card below, which may just have been turned.
   */
  let left: PileId | undefined;
  const uncovering = followAction();

  const target = ({ x, y }: { x: number; y: number }): PileId | undefined => {
    if (!held) return undefined;
    const { from, grab } = held;
    const middle = { x: x - grab.x + CARD.w / 2, y: y - grab.y + CARD.h / 2 };
    return dropAt(currentGame(), middle, pile => legal(currentGame(), from, pile));
  };

  const release = (): Held | undefined => {
    const last = held;
    held = undefined;
    highlight();
    for (const card of last?.cards ?? []) elementOf(card).classList.remove('held');
    return last;
  };

  table.addEventListener('pointerdown', event => {
    if (event.button !== 0 || held || blocked()) return;
    const start = toStage(event);
    const card = cardUnder(start);
    if (card ? positionOf(card).pile === 'stock' : isStock(start)) return draw();
    const from = card && findCard(currentGame(), card);
    if (!from || (from.pile === left && !uncovering.isNoticed(event.timeStamp))) return;
    const first = positionOf(card);
    const cards = pileOf(currentGame(), from.pile).slice(from.idx);
    held = {
      pointer: event.pointerId,
      from,
      game: currentGame(),
      moves: currentGame().moves,
      cards: cards.map(({ c }) => c),
      start,
      grab: { x: start.x - first.x, y: start.y - first.y },
      dragged: false,
    };
    table.setPointerCapture(event.pointerId);
  });

  table.addEventListener('pointermove', event => {
    if (held?.pointer !== event.pointerId) return;
    const at = toStage(event);
    const dx = at.x - held.start.x;
    const dy = at.y - held.start.y;
    const least = Math.max(TAP_MOVEMENT.points, TAP_MOVEMENT.pixels / stageScale());
    if (!held.dragged && Math.hypot(dx, dy) < least) return;
    held.dragged = true;
    const lean = Math.min(Math.max(dx / 60, -4), 4);
    held.cards.forEach((card, i) => {
      const element = elementOf(card);
      const { x, y } = positionOf(card);
      element.classList.add('held');
      element.style.zIndex = String(2000 + i);
      moveTo(element, x + dx, y + dy, lean);
    });
    highlight(target(at));
  });

  table.addEventListener('pointerup', event => {
    if (held?.pointer !== event.pointerId) return;
    const dropped = held.dragged && target(toStage(event));
    const { from, cards, dragged, game, moves } = release()!;
    // If a key or another finger has changed the game meanwhile, the card may lie elsewhere.
    if (game !== currentGame() || moves !== currentGame().moves) return layCards();
    const to = dragged ? dropped : bestTarget(currentGame(), from);
    if (to) {
      left = from.pile;
      uncovering.pause(REACTION_MS);
      return play(from, to);
    }
    refused();
    if (dragged) layCards();
    else shake(cards);
  });

  table.addEventListener('pointercancel', event => {
    if (held?.pointer === event.pointerId && release()) layCards();
  });
}
