/*
 * Draws the double or nothing panel from the state it is given, plus two things it remembers
 * itself: the cards turned so far and whether the last one is new. `begin` empties that memory,
 * `turn` adds a card without drawing, and `draw` then rebuilds both the stack and the ladder.
 */
import { el, need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { cardName, colourName, type Deck } from '../../screens/house/video-poker/cards.ts';
import type { GamblePanel } from '../../screens/house/video-poker/gamble.ts';

const LEFT = 60;
const CARD = 330;
const STEP = 92;

/**
 * Shows the rounds of double or nothing: on the left the cards turned so far and the next one, on
 * the right the ladder with the amounts.
 */
export function cardsAndLadder(deck: Deck): GamblePanel {
  const stack = need('gStack');
  let turned: number[] = [];
  let fresh = false;

  function drawCards(history: number[]): void {
    // An element without layout reports a width of 0, hence the fallback. With 1000, 560 remain:
    // six cards keep the full step of 92, while seven move together to 80.
    const freeWidth = (stack.clientWidth || 1000) - LEFT - CARD - 50;
    const step = Math.min(STEP, Math.floor(freeWidth / Math.max(1, turned.length)));
    const card = (src: string, alt: string, x: number, look = '') =>
      el('img', { src, alt, class: look, style: `translate:${x}px` });
    const last = turned.length - 1;
    const gap = turned.length > 0 ? 40 : 0;
    stack.replaceChildren(
      ...turned.map((each, i) =>
        card(
          deck.picture(each),
          cardName(each),
          LEFT + i * step,
          fresh && i === last ? 'fresh' : '',
        ),
      ),
      card(deck.back, 'Cartea următoare', LEFT + turned.length * step + gap),
      el(
        'p',
        {},
        el('small', {}, 'ISTORIC DUBLAJE'),
        ...(history.length > 0
          ? history.map(each => el('img', { src: deck.picture(each), alt: colourName(each) }))
          : ['—']),
      ),
    );
    // A later redraw without a new card must not mark the same card as fresh again.
    fresh = false;
  }

  return {
    begin() {
      turned = [];
    },
    turn(card) {
      turned.push(card);
      fresh = true;
    },
    draw({ win, base, step, maxSteps, history, lost }) {
      drawCards(history);
      // At step 2, rows 0 to 2 are lit and row 3 is the current one. After a loss, −1 leaves no
      // row lit and makes row 0 current.
      const reached = lost ? -1 : step;
      const rows = Array.from({ length: maxSteps + 1 }, (_, below) => {
        // Rows are built from the top down, so the highest amount comes first. With a base of 10,
        // row 3 shows 80.
        const k = maxSteps - below;
        const look = k <= reached ? 'on' : k === reached + 1 ? 'cur' : '';
        return el('b', { class: look }, fmt(base * 2 ** k));
      });
      const top = el('p', { class: 'number' }, fmt(win));
      need('gLadder').replaceChildren(top, ...rows);
      return rows;
    },
  };
}
