import type { BlackjackRow } from '../../../../logic/casino/blackjack.ts';
import { el, need } from '../../../base/dom.ts';
import { setInRound } from '../../../base/round.ts';
import { scope } from '../../../base/scope.ts';
import { fmt, setText } from '../../../base/text.ts';
import { VeskProfile } from '../../../player/profile.ts';
import { seatDots } from '../../tables/seat-dots.ts';
import type { ListContent } from '../table-list.ts';
import { casinoTablePage } from '../table-page.ts';
import { actionBar } from './actions.ts';
import { betBar } from './betting.ts';
import { cardTable } from './card-table.ts';
import { tableClock } from './clock.ts';
import { flyChip, playEvents } from './events.ts';
import { blackjackNet, type View } from './net.ts';
import { seatPosition } from './seat-positions.ts';

declare module '../../../base/scope.ts' {
  interface PageScope {
    /** Lets the page delay new table states, for example until a film clip has ended. */
    BJ_STATE_FILTER?: (
      view: View,
      apply: (view: View) => void,
      current: () => View | undefined,
    ) => void;
  }
}

const LIST_CONTENT: ListContent<BlackjackRow> = {
  closed: 'Jocul 21 este temporar indisponibil.',
  note: 'Toți jucătorii de la masă joacă împotriva dealerului. Verde = locuri ocupate.',
  demoNote: 'Mod demo: joci singur, pe acest dispozitiv. Verde = locuri ocupate.',
  title: ({ name }) => name.replace(/\s*(#\s*\d+|· Masa \d+)$/, ''),
  stakes: ({ minBet, maxBet }) => [`${fmt(minBet)} – ${fmt(maxBet)}`, 'PARIU PE MÂNĂ'],
  details: row => [el('p', {}, 'Blackjack plătește 3:2'), seatDots(row)],
  decorate: (card, { seq }) => card.prepend(el('small', { class: 'label' }, `Masa ${seq || 1}`)),
};

/** Returns the status text for a player who has no button to press at the moment. */
function statusText({ phase, you, turn, seats, opts }: View): (string | Node)[] {
  if (you < 0) {
    return [
      phase === 'idle' ? 'Atinge un loc liber ca să începi' : 'Atinge un loc liber ca să te așezi',
    ];
  }
  if (phase === 'dealer') return ['Dealerul joacă…'];
  if (phase !== 'playing' || opts) return [];
  const other = turn && turn.seat !== you && seats[turn.seat];
  if (other) return ['Rândul lui ', el('b', { 'data-noi18n': true }, other.name)];
  return seats[you]?.hands.length ? [] : ['Joci de la runda următoare'];
}

/** Starts a blackjack page after the player's profile has loaded. */
export async function startBlackjack(): Promise<void> {
  await VeskProfile.ready();
  let V: View | undefined;
  const net = blackjackNet();
  const line = need('status');
  const own = () => seatPosition(V?.you ?? 0, V as View);

  const bets = betBar({
    net,
    changed: () => table.showBets(),
    throwChip: (value, from) => flyChip(value, from, own()),
  });
  const table = cardTable({
    sit: seat => void page.sit(V?.id ?? '', seat),
    chosenBet: bets.chosenBet,
  });
  const clock = tableClock(table.showTimeLeft);
  const act = actionBar(net);

  const page = casinoTablePage<View, BlackjackRow>({
    net,
    filter: scope.BJ_STATE_FILTER,
    face: LIST_CONTENT,
    words: {
      welcome: 'Pune jetoanele și apasă GATA',
      chooseSeat: 'Atinge un loc liber ca să te așezi',
      later: 'Te ridici după runda curentă',
      warning:
        'Te ridici de la masă. Dacă ești în mijlocul unei runde, ea se termină normal și câștigul intră în cont.',
      done: 'Te-ai ridicat de la masă',
      patienceMs: 6000,
      listMs: 800,
    },
    playing: ({ phase, seats, you }) =>
      phase === 'playing' && Boolean(seats[you]?.hands.some(({ done }) => !done)),
    bubbleAt(pid, { seats }) {
      const seat = seats.findIndex(player => player && player.pid === pid);
      if (seat < 0 || !V) return undefined;
      // Places the chat bubble over the player's chips; further up it would cover cards.
      const { x, y } = seatPosition(seat, V);
      return [x, y + 78];
    },
    show(view) {
      V = view;
      bets.follow(view);
      table.show(view);
      clock(view);
      playEvents(view);
      const { minBet, maxBet, phase, seats, you } = view;
      const seat = seats[you];
      setInRound(phase !== 'settle' && Boolean(seat?.bet || seat?.hands.length));
      setText(need('tLimits'), `Pariu ${fmt(minBet)} – ${fmt(maxBet)} · Blackjack 3:2`);
      const words = statusText(view);
      line.replaceChildren(...words);
      line.hidden = words.length === 0;
      act(view);
    },
  });
}
