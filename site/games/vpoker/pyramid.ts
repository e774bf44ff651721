/*
 * Draws the pyramid gamble for the video poker machine. It keeps no amounts or steps of its own:
 * each draw gets the whole ladder from the caller. The card is face down after begin, turn reveals
 * the drawn one, and next puts it on the stack and covers it again for another guess.
 */
import { el, need } from '../../base/dom.ts';
import { restartAnimation, wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { fmt, setText } from '../../base/text.ts';
import { cardName, colourName, type Deck } from '../../screens/house/video-poker/cards.ts';
import type { GamblePanel, Ladder } from '../../screens/house/video-poker/gamble.ts';

/**
 * Shows the rounds of double or nothing: the player guesses red or black, and every right guess
 * climbs one step of the pyramid.
 */
export function pyramid(deck: Deck): GamblePanel {
  const box = need('gCardBox');
  const face = need<HTMLImageElement>('gFace');

  /** Turns the card face down. Its red and black backs then alternate until the player guesses. */
  function faceDown(): void {
    box.classList.remove('won', 'lost');
    box.classList.add('flash');
    setText(need('gMsg'), 'Roșu sau negru?');
  }

  return {
    begin() {
      faceDown();
      scope.GambleStack?.reset();
    },
    // Amounts are worked out from the base: with a base of 10 and five steps, the foot shows 10
    // and the top 10 × 32 = 320.
    draw({ win, base, step, maxSteps, history, lost }: Ladder) {
      setText(need('gStake'), fmt(win));
      setText(need('gNext'), fmt(win * 2));
      need('gHist').replaceChildren(
        ...history.map(card => el('img', { src: deck.picture(card), alt: colourName(card) })),
      );
      const rows = Array.from({ length: maxSteps + 1 }, (_, below) => {
        const k = maxSteps - below;
        const look = k < step ? 'done' : k === step ? 'cur' : k === step + 1 ? 'next' : '';
        // Rows narrow towards the top, from 100% at the foot to 60% at the highest step.
        const width = k === 0 ? 100 : 100 - (k * 40) / maxSteps;
        return el(
          'div',
          { class: look, style: `width:${width}%` },
          el('b', {}, k === 0 ? 'MIZĂ' : `×${2 ** k}`),
          el('span', {}, fmt(base * 2 ** k)),
        );
      });
      need('gPyr').replaceChildren(...rows);
      // Both draw and turn write this message and the later call wins, so the text for the top
      // stays only when draw comes after turn.
      if (lost) setText(need('gMsg'), 'AI PIERDUT');
      else if (step === maxSteps) setText(need('gMsg'), 'VÂRFUL PIRAMIDEI!');
      // Highest step first, the same order as on the page.
      return rows;
    },
    turn(card, ok) {
      box.classList.remove('flash');
      box.classList.add(ok ? 'won' : 'lost');
      face.src = deck.picture(card);
      face.alt = cardName(card);
      restartAnimation(face, 'flip');
      if (ok) setText(need('gMsg'), 'AI GHICIT!');
    },
    async next() {
      // Leaves the revealed card visible for 0.9 s before it is stacked.
      await wait(900);
      scope.GambleStack?.push(face.src);
      faceDown();
    },
  };
}
