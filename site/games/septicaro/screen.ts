import type { SepticaRoAction } from '../../../logic/cards/septicaro/rules.ts';
import { SepticaRoEngine } from '../../../logic/cards/septicaro.ts';
import { need } from '../../base/dom.ts';
import { middle } from '../../base/stage.ts';
import { setText } from '../../base/text.ts';
import { cardEl } from '../../screens/cards/card.ts';
import type { Point } from '../../screens/cards/flight.ts';
import { seatOffset } from '../../screens/match/seats.ts';
import { type HeldCard, markedHand } from '../../screens/match/shedding/hand.ts';
import { playedCardText } from '../../screens/match/shedding/played-card-text.ts';
import { sheddingSeats } from '../../screens/match/shedding/seats.ts';
import { turnButton } from '../../screens/match/shedding/turn-button.ts';
import { delayedRemoval } from '../../screens/match/tricks/delayed-removal.ts';
import { type PlayedCard, playedCards } from './played-cards.ts';
import { showScore } from './score.ts';
import type { SepticaRoState, SepticaRoUi, SepticaRoView } from './types.ts';
import { isOurs, leadText, message, sideOf, takenText } from './words.ts';

const { cardStr } = SepticaRoEngine;

const READ_MS = 1000;
const GONE_MS = 600;

type Event = SepticaRoState['ev'][number];

export const eventText = (event: Event, S: SepticaRoState): string | undefined =>
  event.t === 'play' ? playedCardText(event.seat, cardStr(event.card), S) : undefined;

export function septicaRoScreen() {
  let ui: SepticaRoUi | undefined;
  let S: SepticaRoState | undefined;
  /** The cards of the current trick; still filled when the game has already cleared the table. */
  let shown: PlayedCard[] = [];
  const look = delayedRemoval(READ_MS, GONE_MS);
  let announcedFor = '';
  /** Position of the card that the player played last; from there it flies to the table. */
  let playedFrom: Point | undefined;

  const stock = need('rDeck').querySelector('.stock')!;
  stock.append(cardEl(), cardEl());
  const hand = markedHand(need('sHand'), 18, tap);
  const table = playedCards(need('rTable'), seat => ({
    name: seat === S?.me ? 'Tu' : (S?.seats[seat]?.name.split(' ')[0] ?? ''),
    ours: Boolean(S && isOurs(seat, S)),
  }));
  const seats = sheddingSeats<SepticaRoState>({
    own: [815, 684],
    fan: { limit: 8, tilt: 5, step: 40 },
    counts: ({ game }) => game?.counts,
    line: (seat, state) => (state.game ? `Puncte ${state.game.points[sideOf(seat, state)]}` : ''),
    decorate({ root }, seat, state) {
      const teams = state.seatsN === 4;
      root.classList.toggle('ours', teams && isOurs(seat, state));
      root.classList.toggle('theirs', teams && !isOurs(seat, state));
      if (!teams || state.me < 0 || seat === state.me) return;
      const opposite = seatOffset(seat, state) === 2;
      setText(root.querySelector('.tag'), opposite ? 'COLEG' : 'ADVERSAR');
    },
  });

  /** Returns the game if it is waiting for this player, otherwise null. */
  const turn = (): SepticaRoView | null => (ui?.mayAct() && S?.game) || null;

  const showStop = turnButton('btnStop', () => void send({ type: 'stop' }));

  async function send(action: SepticaRoAction): Promise<void> {
    if (!ui || !turn()) return;
    const reply = await ui.act(action);
    if (reply.ok) ui.play(action.type === 'play' ? 'drop' : 'tap');
    else draw();
  }

  function tap({ id }: HeldCard): void {
    const view = turn();
    if (!view) return;
    if (view.playable.includes(id)) void send({ type: 'play', card: id });
    else {
      const rule =
        'Ca să continui trebuie să tai: o carte de aceeași valoare cu prima sau un 7. Altfel apasă LAS MÂNA.';
      ui?.toast(rule, 3000);
    }
  }

  // ---- events of the match

  function handleEvent(event: Event): void {
    if (!S || !ui || !S.game) return;
    if (event.t === 'start') {
      look.stop();
      shown = [];
      table.clear();
      for (const [seat, count] of S.game.counts.entries())
        if (seat !== S.me) seats.animateDraw(seat, S, count, middle(stock), seat * 40);
    } else if (event.t === 'play') {
      if (event.seat !== S.me) ui.play(event.cut ? 'cut' : 'drop');
      if (event.first) shown = [];
      look.end();
      shown.push({ s: cardStr(event.card), seat: event.seat, cut: event.cut });
    } else if (event.t === 'stop') {
      const name = S.seats[event.seat]?.name;
      if (event.seat !== S.me && !event.auto) ui.toast(`${name} lasă mâna`, 1600);
    } else if (event.t === 'take') {
      showTake(event.seat, S);
      ui.toast(takenText(S, event.seat, event.pts), 1800);
    }
  }

  /** Leaves a taken trick visible for a moment before it moves to the player who took it. */
  function showTake(seat: number, state: SepticaRoState): void {
    look.stop();
    table.show(shown, originOf);
    shown = [];
    const own = seatOffset(seat, state) === 0;
    const to = own ? { x: 960, y: 730 } : { ...seats.middleOf(seat, state), y: 165 };
    const leave = () => {
      table.take(to);
      ui?.play('tap');
    };
    look.begin(leave, draw);
  }

  const originOf = (seat: number): Point | undefined =>
    S && (seat === S.me ? playedFrom : seats.middleOf(seat, S));

  // ---- updating the screen

  function draw(): void {
    if (!S || !ui) return;
    const view = S.game;
    const mine = turn();
    seats.show(S, ui);
    if (!look.busy()) {
      shown = [...(view?.table ?? [])];
      table.show(shown, originOf);
    }
    const winning = view?.table.length ? view.cutters : [];
    const marks = { turn: mine !== null, playable: mine?.playable ?? [], winning };
    hand.show(view?.hand ?? [], marks, middle(stock));

    setText(need('deckN'), view?.deck ?? 32);
    stock.classList.toggle('none', view?.deck === 0);
    showLead(S);
    showScore(S);
    showStop(mine?.phase === 'decide');
    setText(need('sMsg'), message(S, ui.myTurn()));
    need('sMsg').classList.toggle('mine', ui.myTurn());
    if (mine?.phase === 'decide') announceChoice(mine);
  }

  function showLead(state: SepticaRoState): void {
    const box = need('rLead');
    const words = look.busy() ? null : leadText(state);
    box.hidden = !words;
    if (!words) return;
    for (const [nth, text] of words.entries()) setText(box.children[nth], text);
    box.classList.toggle('ours', isOurs(state.game?.taker ?? 0, state));
  }

  /**
   * Tells the player once if no card in the hand can take the trick. The text above the hand
   * doesn't say so.
   */
  function announceChoice(view: SepticaRoView): void {
    const now = view.table.map(({ s }) => s).join();
    if (announcedFor === now) return;
    announcedFor = now;
    if (view.playable.length === 0) ui?.toast('N-ai cu ce tăia: apasă LAS MÂNA', 3000);
  }

  return {
    tick: seats.tick,
    bubbleAt: (seat: number, state: SepticaRoState) => seats.bubbleAt(seat, state, 670),
    render(next: SepticaRoState, ev: SepticaRoState['ev'], handle: SepticaRoUi): void {
      const put = ev.findLast(event => event.t === 'play' && event.seat === next.me);
      if (put?.t === 'play') playedFrom = hand.at(put.card);
      ui = handle;
      S = next;
      for (const event of ev) handleEvent(event);
      draw();
    },
  };
}
