/*
 * Turns the views of the table into what the player sees and hears of a round. Each view passes
 * through follow(), which starts the deal once per round, shows the outcome once and keeps shoe,
 * locks and road up to date. The number of the dealt round and the visibility of the banner record
 * what has been shown, so repeated views of the same phase don't replay it.
 */
import type { Coup } from '../../../logic/casino/baccarat-coup.ts';
import { el, need } from '../../base/dom.ts';
import { loadSounds, playSound, tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import type { RoundDisplay } from '../../screens/casino/bet-table.ts';
import type { BetConsole } from '../../screens/casino/console.ts';
import { celebrate } from '../../screens/casino/great-win.ts';
import { say } from '../../screens/casino/net.ts';
import { showWinners } from '../../screens/casino/players.ts';
import { dealtHands } from './hands.ts';
import type { View } from './net.ts';
import { coupRoad } from './road.ts';
import type { Zones } from './zones.ts';

const NO_MORE = 'games/roulette/assets/snd/nomorebets.mp3';

/** Shows a round from the end of betting to the list of winners. */
export function baccaratRound(bets: BetConsole, zones: Zones): RoundDisplay<View> {
  const hands = dealtHands();
  const road = coupRoad();
  const banner = need('bcRes');
  let table = '';
  /** Number of the round whose cards are on the table. */
  let dealt = -1;
  loadSounds([NO_MORE]);

  function onEvent({ t }: View['ev'][number]): void {
    if (t === 'deal') playSound(NO_MORE);
    else if (t === 'shuffle') say('Sabot nou: cărțile s-au amestecat', 2500);
  }

  function showOutcome(coup: Coup, now: boolean): void {
    const { win, pt, bt, natural } = coup;
    const [words, figures] = banner.children;
    setText(words, WORDS[win]);
    // Each word is a separate element, because they are translated separately.
    const word = (text: string) => el('span', {}, text);
    // The higher total comes first, whoever won: 4 against 7 reads "7 la 4".
    const score = [Math.max(pt, bt), word(' la '), Math.min(pt, bt)];
    if (natural) score.push(word(' · NATURAL'));
    figures.replaceChildren(el('span', {}, ...(win === 'tie' ? [`${pt} – ${bt}`] : score)));
    banner.dataset.win = win;
    banner.classList.toggle('pop', now);
    banner.hidden = false;
    hands.end(coup);
    zones.settle(coup, now);
  }

  /** Tells the player what they won or lost in this round. */
  function announceResult({ myWon: won, winners }: View): void {
    // Compares the payout, stake included, with the stake. With 100 staked, 150 is a win, 100 a
    // returned bet, 40 a partial return and 0 a loss.
    const staked = bets.stake;
    if (won > staked) {
      tableSound('win');
      say(`Ai câștigat ${fmt(won)}!`, 3500);
      void celebrate(won, staked);
    } else if (staked > 0) {
      // A full return also satisfies this condition, so the message for it is tested first below.
      const back = won > 0 && `Ai primit înapoi ${fmt(won)} din ${fmt(staked)}`;
      const all = won === staked && 'Egalitate: pariul ți s-a returnat';
      say(all || back || `Ai pierdut ${fmt(staked)}`, 3000);
    }
    showWinners(winners);
  }

  return {
    clear() {
      dealt = -1;
      hands.clear();
      zones.clear();
      banner.hidden = true;
    },
    follow(view) {
      const { id, phase, round, result, dealMs, timeLeft, shoe, you, betsOpen, ev } = view;
      // Another table has another history, so the road must forget the old one before it is shown.
      if (id !== table) road.reset();
      table = id;
      setText(need('shoeN'), `${shoe} CĂRȚI`);
      // Someone without a seat in this view isn't locked out here.
      zones.lock(you && !betsOpen);
      for (const event of ev) onEvent(event);
      if (phase === 'dealing' && result && round !== dealt) {
        dealt = round;
        // The time already spent on dealing is the full time less the rest: with 10000 ms in total
        // and 7000 left, the deal began 3000 ms ago. Cards due by then appear at once.
        hands.start(result, Math.max(0, dealMs - timeLeft));
      }
      // The hidden banner means that this result hasn't been shown yet; clear() hides it again for
      // the next round.
      if (phase === 'result' && result && banner.hidden) {
        // Without the event, the player arrived after the result. The outcome then appears without
        // payout animation or message.
        const now = ev.some(({ t }) => t === 'result');
        dealt = round;
        showOutcome(result, now);
        if (now) announceResult(view);
      }
      road.show(view);
    },
    phase: ({ phase, timeLeft }) =>
      phase === 'result'
        ? { text: 'RUNDA URMĂTOARE ÎN CURÂND', leftMs: timeLeft, look: 'closed' }
        : { text: 'NU SE MAI PARIAZĂ', look: 'closed' },
  };
}

/**
 * Declared below its use, which is fine because showOutcome runs after the module has loaded.
 */
const WORDS = {
  player: 'JUCĂTORUL CÂȘTIGĂ',
  banker: 'BANCHERUL CÂȘTIGĂ',
  tie: 'EGALITATE',
};
