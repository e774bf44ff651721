import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { card66, isRed } from './card.ts';
import type { S66State } from './types.ts';
import { nameAt, signOf } from './words.ts';

const THICKEST = 6;

/**
 * Shows the stock with the turned-up trump under it, and how many cards are left or who has closed
 * it.
 */
export function showTalon(S: S66State): void {
  const { game } = S;
  const closed = game ? game.closed >= 0 : false;
  const left = game?.talonN ?? 12;
  const turned = need('trumpCard');
  if (turned.dataset.card !== (game?.trumpCard ?? '')) {
    turned.dataset.card = game?.trumpCard ?? '';
    turned.replaceChildren(...(game?.trumpCard ? [card66(game.trumpCard)] : []));
  }
  need('talon').classList.toggle('closed', closed);

  const stack = need('tStack');
  const backs = Math.max(0, Math.min(THICKEST, left - 1));
  while (stack.childElementCount > backs) stack.lastElementChild?.remove();
  while (stack.childElementCount < backs) {
    const shift = stack.childElementCount * 3;
    stack.append(el('span', { style: `translate:${shift}px ${-shift}px` }, card66()));
  }
  need('tLock').hidden = !closed;

  const [strong, rest] = need('tLbl').children;
  if (closed && game) {
    setText(strong, 'ÎNCHIS');
    setText(rest, `de ${nameAt(S, game.closed)}`);
  } else {
    setText(strong, left > 0 ? left : '');
    const cards = left === 1 ? 'carte în talon' : 'cărți în talon';
    setText(rest, left > 0 ? cards : 'Talonul s-a terminat');
  }
  const trump = game?.trump ?? 'd';
  setText(need('atuSuit'), signOf(trump));
  need('atuSuit').classList.toggle('red', isRed(trump));
}
