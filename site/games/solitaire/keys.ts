import {
  bestTarget,
  findCard,
  legal,
  type PileId,
  pileOf,
  type Source,
} from '../../../logic/cards/solitaire.ts';
import { need } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { elementOf, markTaken, positionOf } from './cards.ts';
import { blocked, currentGame } from './game.ts';
import type { PlayerActions } from './pointer.ts';

// Keyboard control. Enter picks up a card; after moving with the arrow keys, Enter puts it down
// there. Enter twice on the same card moves it to the best pile. Screen readers trigger the same
// clicks.

export function listenToKeys({ play, draw, refused }: PlayerActions): { settle(): void } {
  const table = need('table');
  rovingFocus(table);
  let taken: Source | undefined;

  const take = (from?: Source) => {
    taken = from;
    markTaken(from ? pileOf(currentGame(), from.pile).slice(from.idx) : []);
  };

  const pileOn = ({ dataset: { card }, id }: HTMLElement) => (card ? positionOf(card).pile : id);
  const focusOn = (pile: PileId) => {
    const top = pileOf(currentGame(), pile).at(-1);
    if (pile !== 'stock' && top) elementOf(top.c).focus();
    else need(pile === 'waste' ? 'stock' : pile).focus();
  };

  const press = (target: HTMLElement) => {
    const { card } = target.dataset;
    const pile = pileOn(target);
    if (pile === 'stock') return draw();
    const from = card ? findCard(currentGame(), card) : undefined;
    if (!taken || (pile === taken.pile && from?.idx !== taken.idx))
      return from ? take(from) : refused();
    const best = pile === taken.pile && bestTarget(currentGame(), taken);
    const to = best || (legal(currentGame(), taken, pile) ? pile : undefined);
    if (!to) return refused();
    play(taken, to);
    // The focus stays at the pile that was pressed instead of moving along with the card.
    if (!currentGame().won) focusOn(pile);
  };

  table.addEventListener('click', event => {
    // Presses of a mouse or finger were already handled on `pointerdown`.
    if (event.detail > 0 || blocked()) return;
    const target = (event.target as Element).closest('button');
    if (target) press(target);
  });
  table.addEventListener('keydown', event => {
    if (event.key !== 'Escape' || !taken) return;
    event.preventDefault();
    take();
  });

  return {
    /**
     * Must be called after every change of the game. Releases the card that was picked up with the
     * keyboard, because it may lie elsewhere now, and moves the focus away from a covered card.
     */
    settle() {
      take();
      const here = table.querySelector<HTMLElement>(':focus:is(:disabled, [aria-disabled=true])');
      if (here) focusOn(pileOn(here));
    },
  };
}
