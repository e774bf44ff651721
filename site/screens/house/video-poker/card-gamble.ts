/*
 * Shows a gamble's card and ladder in the page; `createGamble` calls `turn` before `draw`, so the
 * strip of past cards already includes the card just guessed.
 */
import { byId, el, need } from '../../../base/dom.ts';
import { restartAnimation } from '../../../base/motion.ts';
import { fmt } from '../../../base/text.ts';
import { cardName, colourName, type Deck } from './cards.ts';
import type { GamblePanel } from './gamble.ts';

/**
 * Creates a gamble panel with one card and a ladder. `history` is the number of earlier cards that
 * it shows.
 */
export function cardGamble(deck: Deck, history = 0): GamblePanel {
  const card = need<HTMLImageElement>('gCard');
  let seen: number[] = [];

  function cover(): void {
    card.src = deck.back;
    card.alt = 'Carte cu fața în jos';
    card.classList.remove('flip');
  }

  return {
    begin: cover,
    halved: cover,
    turn(turned) {
      // Newest first, at most ten; `draw` then shows the first `history` of them.
      seen = [turned, ...seen].slice(0, 10);
      card.src = deck.picture(turned);
      card.alt = cardName(turned);
      restartAnimation(card, 'flip');
    },
    draw({ base, step, maxSteps }) {
      const rows = Array.from({ length: maxSteps }, (_, below) => {
        // Rows run from the top step down to 1. With base 5, step 2 and five steps they read 160,
        // 80, 40, 20, 10: 20 and 10 are "on", 40 is "cur".
        const k = maxSteps - below;
        const look = k <= step ? 'on' : k === step + 1 ? 'cur' : '';
        return el('b', { class: look }, fmt(base * 2 ** k));
      });
      need('gLadder').replaceChildren(...rows);
      byId('gHist')?.replaceChildren(
        ...seen
          .slice(0, history)
          .map(each => el('img', { src: deck.picture(each), alt: colourName(each) })),
      );
      return rows;
    },
  };
}
