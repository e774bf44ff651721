/*
 * Puts the cards of one coup on the table and keeps the two totals in step with them. Starting a
 * round sets a timer for each card still to come and shows the earlier ones at once. Ending it
 * completes the table if needed and marks the winner. All steps share the current coup, the timers
 * and the number of open cards, so a card whose animation outlives its round must check them
 * before it changes anything.
 */
import { type Coup, RANKS, revealAt, total } from '../../../logic/casino/baccarat-coup.ts';
import { need } from '../../base/dom.ts';
import { reducedMotion, restartAnimation, wait } from '../../base/motion.ts';
import { tableSound } from '../../base/sound.ts';
import { middle } from '../../base/stage.ts';
import { setText } from '../../base/text.ts';
import { cardEl, turnUp } from '../../screens/cards/card.ts';
import { squeeze } from './squeeze.ts';

const SLIDE_MS = 450;

/** Returns the points of a hand whose cards are given as texts, such as "As" or "Td". */
const points = (cards: string[]): number => total(cards.map(([rank]) => RANKS.indexOf(rank)));

/** Shows the hands of player and banker, dealt card by card. */
export function dealtHands() {
  let timers: ReturnType<typeof setTimeout>[] = [];
  let coup: Coup | undefined;
  /** Number of cards that have been turned face up. */
  let open = 0;

  // An entry of the order starts with the letter of its side, followed by the card: "pAs" puts the
  // card "As" into pCards.
  const side = (i: number) => need(`${coup?.order[i][0]}Cards`);

  function showTotals(lively: boolean): void {
    const seen = coup?.order.slice(0, open) ?? [];
    for (const letter of ['p', 'b']) {
      const disc = need(`${letter}Tot`);
      const total = String(points(seen.filter(c => c[0] === letter).map(c => c.slice(1))));
      // Reads the old state before the lines below overwrite it, so a total that was hidden until
      // now also counts as changed.
      const changed = disc.hidden || disc.dataset.total !== total;
      // Totals stay hidden until the first four cards are open.
      disc.hidden = open < 4;
      disc.dataset.total = total;
      setText(disc, total);
      if (lively && changed && !disc.hidden) restartAnimation(disc, 'pop');
    }
  }

  /** Shows a card face up without animation, because it was dealt earlier. */
  function showCard(i: number): void {
    if (!coup) return;
    // The first four entries are the two opening hands. A later one is a third card and gets the
    // class "turned".
    side(i).append(cardEl(coup.order[i].slice(1), i < 4 ? '' : 'turned'));
    open = i + 1;
  }

  async function deal(i: number): Promise<void> {
    // Remembers the coup, so that the checks after each wait can tell whether another round has
    // replaced it.
    const dealt = coup;
    if (!dealt) return;
    const text = dealt.order[i].slice(1);
    const card = cardEl(null, i < 4 ? '' : 'turned');
    side(i).append(card);
    tableSound(i < 4 ? 'deal' : 'flip');
    if (!reducedMotion()) {
      const [from, to] = [middle(need('shoe')), middle(card)];
      const away = `${from.x - to.x}px ${from.y + 40 - to.y}px`;
      card.animate([{ translate: away }, { translate: '0 0' }], {
        duration: SLIDE_MS,
        easing: 'cubic-bezier(.2,.7,.3,1)',
      });
      await wait(SLIDE_MS);
    }
    // During the slide the table may have been cleared, which removes the card even if the same
    // coup is shown again.
    if (coup !== dealt || !card.isConnected) return;
    if (i < 4) await turnUp(card, text, { ms: 380 });
    else await squeeze(card, text);
    // If end() has meanwhile shown all cards, open is already past this one and must not be set
    // back.
    if (coup !== dealt || open > i) return;
    open = i + 1;
    showTotals(true);
  }

  function clear(): void {
    for (const timer of timers) clearTimeout(timer);
    timers = [];
    coup = undefined;
    open = 0;
    for (const letter of ['p', 'b']) need(`${letter}Cards`).replaceChildren();
    showTotals(false);
  }

  return {
    clear,
    /** Deals the cards of a round that began `ran` milliseconds ago. */
    start(next: Coup, ran: number): void {
      clear();
      coup = next;
      next.order.forEach((_, i) => {
        // A card due after 3000 ms in a round that began 2000 ms ago gets a timer of 1000 ms. A
        // card that is already due appears without animation.
        const left = revealAt(i) - ran;
        if (left <= 0) showCard(i);
        else timers.push(setTimeout(() => void deal(i), left));
      });
      showTotals(false);
    },
    /** Shows all cards and highlights those of the winner. */
    end(result: Coup): void {
      const { win } = result;
      // If some cards are still missing or moving, the table is rebuilt from the result. This also
      // cancels the remaining timers.
      const whole = coup !== undefined && open === result.order.length;
      if (!whole) {
        clear();
        coup = result;
        result.order.forEach((_, i) => void showCard(i));
        showTotals(false);
      }
      for (const [letter, name] of [
        ['p', 'player'],
        ['b', 'banker'],
      ]) {
        // On a tie, no card is marked or dimmed.
        for (const card of need(`${letter}Cards`).children) {
          card.classList.toggle('marked', win === name);
          card.classList.toggle('dimmed', win !== name && win !== 'tie');
        }
      }
    },
  };
}
