/*
 * Draws the player's bingo cards and keeps their stamps, highlights and footers in step with the
 * table state. The function returned by ownCards rebuilds the elements only when the cards
 * themselves change; otherwise it updates the existing ones through their show method. The engine
 * decides how many numbers are missing and which ones.
 */
import { type BingoCard, BingoEngine } from '../../../logic/party/bingo.ts';
import { el, need } from '../../base/dom.ts';
import { letters, setSentence } from './ball.ts';
import type { BingoState } from './types.ts';

const { missing, needed } = BingoEngine;

/** Shows the player's bingo cards. Drawn numbers are stamped automatically. */
export function ownCards() {
  const host = need('bCards');
  let shown = '';
  let elements: ReturnType<typeof cardElement>[] = [];

  return ({ game, me }: BingoState): void => {
    const cards = game?.cards ?? [];
    // Joins the numbers of all cards into one string, so new cards are noticed even when there are
    // as many as before.
    const key = cards.join('|');
    host.dataset.count = String(cards.length);
    if (key !== shown || host.childElementCount === 0) {
      shown = key;
      elements = cards.map(cardElement);
      host.replaceChildren(...elements.map(({ root }) => root));
    }
    // Without cards, the key check above has already emptied the element list, so only the message
    // remains to be shown.
    if (!game || cards.length === 0) {
      const text =
        me >= 0 ? 'Biletele apar când începe partida.' : 'Așază-te la masă ca să primești bilete.';
      // Comparing the text first avoids replacing the same paragraph at every state.
      if (host.textContent !== text) host.replaceChildren(el('p', { class: 'pane' }, text));
      return;
    }
    const drawn = new Set(game.drawn);
    for (const [k, each] of elements.entries()) {
      // A win belongs to one card of one seat, so the player's other cards keep showing what they
      // lack.
      const win = game.wins.find(({ seat, card }) => seat === me && card === k);
      each.show(drawn, game.last, game.mode, win?.line);
    }
  };
}

function cardElement(card: BingoCard) {
  const cells = card.map((n, i) => {
    // Rotates each stamp differently, as if it were stamped by hand.
    const style = `--turn: ${(i * 67 + n * 31) % 360}deg`;
    // The number 0 stands for the free cell, which shows a star.
    return el('span', { class: n ? 'cell' : 'cell free', style }, el('b', {}, n || '★'));
  });
  const foot = el('footer');
  const root = el('section', { class: 'card' }, letters(), el('div', {}, ...cells), foot);
  return {
    root,
    show(drawn: Set<number>, last: number, mode: 'linie' | 'plin', line?: number[]): void {
      const left = missing(card, drawn, mode);
      // Cells are marked as wanted only when a single number is missing and the card hasn't won;
      // the empty list clears earlier marks.
      const wanted = !line && left === 1 ? needed(card, drawn, mode) : [];
      for (const [i, cell] of cells.entries()) {
        const n = card[i];
        // The free cell is on from the start, although 0 is never drawn from the 75 balls.
        cell.classList.toggle('on', n === 0 || drawn.has(n));
        // Excluding 0 keeps the free cell from being highlighted if last is 0.
        cell.classList.toggle('new', n !== 0 && n === last);
        cell.classList.toggle('won', line?.includes(i) ?? false);
        cell.classList.toggle('want', wanted.includes(i));
      }
      root.classList.toggle('won', line !== undefined);
      root.classList.toggle('near', !line && left === 1);
      if (line) setSentence(foot, 'BINGO!');
      else if (left === 1) setSentence(foot, 'Îți mai trebuie <b>1</b> număr!');
      else setSentence(foot, `Lipsesc <b>${left}</b>`);
    },
  };
}
