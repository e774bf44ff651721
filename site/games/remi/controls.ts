import { RemiEngine } from '../../../logic/rummy/remi.ts';
import { need } from '../../base/dom.ts';
import { setText, threeDots } from '../../base/text.ts';
import { type Turn, usedTiles } from '../../screens/match/rummy/turn.ts';
import type { RemiState, Variant } from './types.ts';

const { closingDiscard, partition } = RemiEngine;

interface TurnActions {
  variant: Variant;
  form(): void;
  throwAway(): void;
  takeBack(): void;
  close(): void;
}

interface May {
  mayDraw: boolean;
  composing: boolean;
}

/** Sets up the buttons of a turn and the line that tells the player what to do. */
export function controls({ variant, form, throwAway, takeBack, close }: TurnActions) {
  const tabla = variant === 'tabla';
  const press = (id: string, act: () => void) => {
    const button = need<HTMLButtonElement>(id);
    button.addEventListener('click', act);
    return button;
  };
  const bMeld = press('bMeld', form);
  const bThrow = press('bThrow', throwAway);
  const bBack = press('bBack', takeBack);
  const bClose = press('bClose', close);

  let asked = '';
  let closing: number | null = null;
  /**
   * Returns a tile whose discard would close the match, or null. Searches again only if the hand
   * has changed, because the search is slow.
   */
  const findClosingTile = (hand: number[]): number | null => {
    const key = [...hand].sort((a, b) => a - b).join();
    if (key !== asked) closing = closingDiscard(hand);
    asked = key;
    return closing;
  };

  const whatToDo = (S: RemiState, { chosen, ...turn }: Turn, may: May): string => {
    const { game, phase, current, seats } = S;
    if (!game || phase !== 'playing') return '';
    if (may.mayDraw) {
      if (tabla) return 'E rândul tău: ridică o piesă de pe masă sau ia piesa aruncată';
      if (variant === 'cob') {
        return 'E rândul tău: ridică o piesă de pe masă sau ia din cele aruncate';
      }
      return 'E rândul tău: trage din pachet sau ia piesa aruncată';
    }
    if (!may.composing) return S.me === current ? '' : threeDots(`Joacă ${seats[current]?.name}…`);
    if (tabla) {
      if (closing !== null) return 'Poți închide! Alege piesa de aruncat și apasă ÎNCHIDE';
      return chosen.length === 1
        ? 'ARUNCĂ PIESA trimite tura'
        : 'Aranjează piesele pe suport și aruncă o piesă';
    }
    if (game.took !== null && !usedTiles({ chosen, ...turn }).includes(game.took)) {
      return 'Folosește piesa luată (verde) într-o formație';
    }
    if (chosen.length === 1) {
      return 'ARUNCĂ PIESA trimite tura. Sau alege mai multe piese pentru o formație';
    }
    return chosen.length >= 3
      ? 'FORMAȚIE NOUĂ, sau atinge o formație de pe masă (verde) ca să adaugi'
      : 'Alege piese din suport. La final aruncă o piesă';
  };

  return {
    show(S: RemiState, turn: Turn, may: May): void {
      const { composing } = may;
      const hand = S.game?.hand ?? [];
      const picked = turn.chosen.length === 1 ? turn.chosen[0] : null;
      bMeld.hidden = !composing || tabla;
      bMeld.disabled = turn.chosen.length < 3;
      bThrow.hidden = !composing;
      bThrow.disabled = picked === null;
      bBack.hidden = !composing || tabla || S.game?.took === null;
      bClose.hidden = !composing || !tabla;
      if (composing && tabla) {
        const best = findClosingTile(hand);
        const closes = (tile: number) =>
          tile === best || partition(hand.filter(other => other !== tile)) !== null;
        bClose.disabled = picked === null || !closes(picked);
        bClose.classList.toggle('ready', best !== null);
      }
      setText(need('rMsg'), whatToDo(S, turn, may));
      need('rMsg').classList.toggle('mine', may.mayDraw || composing);
    },
  };
}
