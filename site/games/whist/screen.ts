import type { WhistEngine } from '../../../logic/cards/whist.ts';
import { threeDots } from '../../base/text.ts';
import { cardEl, cardName, SUIT_NAMES } from '../../screens/cards/card.ts';
import { seatMarks } from '../../screens/match/tricks/marks.ts';
import { nameOf } from '../../screens/match/tricks/names.ts';
import { type EventContext, trickScreen } from '../../screens/match/tricks/screen.ts';
import type { Ui } from '../../screens/match/types.ts';
import type { Plate } from '../../screens/tables/plate.ts';
import { biddingBox } from './bidding.ts';
import { handPanel, pointsPanel, scoreSheet } from './panels.ts';
import { seatPoint } from './seat-positions.ts';
import type { WhistState, WhistTableEvent } from './types.ts';
import { cardsWord, points, trumpWords } from './words.ts';

type HandEnd = Extract<WhistTableEvent, { t: 'handEnd' }>;

/** Describes another player's bid or card for screen readers. */
export function eventText(event: WhistTableEvent, S: WhistState): string | undefined {
  if (event.t === 'bid' && event.seat !== S.me)
    return `${nameOf(event.seat, S)} licitează ${event.n}`;
  if (event.t !== 'play' || event.seat === S.me) return undefined;
  return `${nameOf(event.seat, S)} a jucat ${cardName(event.card)}`;
}

/** Describes what a finished hand has brought the player. */
function handWords({ row }: HandEnd, me: number): string {
  const [bid, taken, points, bonus] = [row.bids, row.taken, row.pts, row.bonus].map(all => all[me]);
  if (bid === taken)
    return `Ai luat exact ${taken}: +${points}${bonus > 0 ? ` · PREMIU +${bonus}!` : ''}`;
  const fine = bonus < 0 ? ` · ${bonus} (5 ratări la rând)` : '';
  return `Ai licitat ${bid}, ai luat ${taken}: ${points}${fine}`;
}

export function whistScreen() {
  const marks = seatMarks();
  let ui: Ui<typeof WhistEngine.Game> | undefined;

  const bidding = biddingBox(async n => {
    if (!ui?.mayAct()) return;
    const reply = await ui.act({ type: 'bid', n });
    if (reply.ok) ui.play('tap');
  });

  const decorate = (plate: Plate, seat: number, S: WhistState) => {
    const { game } = S;
    const player = S.seats[seat];
    const bid = game?.bids[seat] ?? null;
    const taken = game?.taken[seat] ?? 0;
    const bids = game?.phase === 'bid';
    const badge = bid === null ? (bids ? 'licitează…' : '—') : `${taken}/${bid}`;
    const over = bid !== null && taken > bid;
    marks(plate, {
      badge: game && player ? badge : undefined,
      tip: 'luate / licitate',
      look: bids || bid === null ? '' : over ? 'bad' : taken === bid ? 'good' : '',
      dealer: game?.dealer === seat,
      cards: seat === S.me || !player ? 0 : (game?.counts[seat] ?? 0),
    });
  };

  const handleEvent = (
    event: WhistTableEvent,
    { S, ui, events, reading, say }: EventContext<WhistState, WhistTableEvent>,
  ) => {
    if (event.t === 'bid') {
      if (event.seat !== S.me) ui.play('tap');
    } else if (event.t === 'deal') {
      const ended = events.some(({ t }) => t === 'handEnd');
      // If the end of the last match arrives together with the new match, the first hand isn't
      // announced.
      if (event.hand === 0 && ended) return;
      const { hand, k, trump } = event;
      const words = `Mâna ${hand + 1}: ${k} ${cardsWord(k)} · ${trumpWords(trump.slice(1))}`;
      // If a hand or a trick has just ended, the message waits until its result has been read.
      say(words, 2200, ended ? 4200 : reading ? 1700 : 0);
    } else if (event.t === 'handEnd' && S.me >= 0) {
      say(handWords(event, S.me), 2600, 1200);
    }
  };

  const screen = trickScreen<WhistState, WhistTableEvent>({
    middle: { x: 960, y: 430 },
    seatPoint,
    reach: (seat, S) => (seat === Math.max(0, S.me) ? 0.33 : 0.36),
    card: code => cardEl(code),
    step: 158,
    suits: SUIT_NAMES,
    trumpVerb: 'pui',
    line: (seat, { game }) => (game ? points(game.score[seat]) : ''),
    decorate,
    countsForViewer: (seat, S) => seat === S.me,
    message(S, ui) {
      if (S.game?.phase !== 'bid') return undefined;
      return ui.myTurn() || S.current < 0 ? '' : threeDots(`Licitează ${nameOf(S.current, S)}…`);
    },
    handleEvent,
    draw(S, handle, reading) {
      handPanel(S);
      pointsPanel(S);
      scoreSheet(S);
      // The bidding box stays closed while a finished trick is still shown, because the box would
      // cover the trick.
      bidding(S?.game, Boolean(handle?.myTurn()) && S?.game?.phase === 'bid' && !reading);
    },
  });

  return {
    tick: screen.tick,
    render(S: WhistState, events: WhistTableEvent[], handle: Ui<typeof WhistEngine.Game>): void {
      ui = handle;
      screen.render(S, events, handle);
    },
  };
}
