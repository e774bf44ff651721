import { SUITS as LETTERS } from '../../../logic/base/cards.ts';
import type { SepticaAction } from '../../../logic/cards/septica/rules.ts';
import { SepticaEngine } from '../../../logic/cards/septica.ts';
import { el, need } from '../../base/dom.ts';
import { middle } from '../../base/stage.ts';
import { setText } from '../../base/text.ts';
import { cardEl, SUIT_SIGNS } from '../../screens/cards/card.ts';
import type { Point } from '../../screens/cards/flight.ts';
import { type HeldCard, markedHand } from '../../screens/match/shedding/hand.ts';
import { playedCardText } from '../../screens/match/shedding/played-card-text.ts';
import { sheddingSeats } from '../../screens/match/shedding/seats.ts';
import { turnButton } from '../../screens/match/shedding/turn-button.ts';
import { playedPile } from './pile.ts';
import { suitPicker } from './suit-picker.ts';
import type { SepticaState, SepticaUi, SepticaView } from './types.ts';
import { message } from './words.ts';

const { suit, SUITS, V7, VA, val } = SepticaEngine;

type Event = SepticaState['ev'][number];

const sign = (of: number): string => SUIT_SIGNS[LETTERS[of]];

export const eventText = (event: Event, S: SepticaState): string | undefined =>
  event.t === 'play' ? playedCardText(event.seat, event.card, S) : undefined;

export function septicaScreen() {
  let ui: SepticaUi | undefined;
  let S: SepticaState | undefined;

  const deck = need<HTMLButtonElement>('sDeck');
  need('sDeck')
    .querySelector('.stock')
    ?.append(...[0, 1, 2].map(() => cardEl()));
  const showPile = playedPile(need('sPile'));
  const hand = markedHand(need('sHand'), 14, tap);
  const picker = suitPicker((card, named) => void send({ type: 'play', card, suit: named }));
  const seats = sheddingSeats<SepticaState>({
    own: [815, 664],
    fan: { showCount: true },
    counts: ({ game }) => game?.counts,
    line: (seat, { game }) => (game ? `Cărți ${game.counts[seat]}` : ''),
    decorate({ root }, seat, { game, seats: players, me }) {
      const last = Boolean(players[seat]) && seat !== me && game?.counts[seat] === 1;
      if (last && !root.querySelector('.last'))
        root.append(el('b', { class: 'last' }, 'ULTIMA CARTE!'));
      else if (!last) root.querySelector('.last')?.remove();
    },
  });

  /** Returns the game if it is waiting for this player, otherwise null. */
  const turn = (): SepticaView | null => (ui?.mayAct() && S?.game) || null;
  const mayDraw = (view: SepticaView | null): boolean =>
    view !== null && view.drawn === null && !view.ace;

  const drawCard = () => {
    if (turn()?.drawn === null) void send({ type: 'draw' });
  };
  deck.addEventListener('click', drawCard);
  const showDraw = turnButton('btnDraw', drawCard);
  const showStay = turnButton('btnStay', () => void send({ type: 'stay' }));
  need('btnPass').addEventListener('click', () => void send({ type: 'pass' }));

  async function send(action: SepticaAction): Promise<void> {
    if (!ui || !turn()) return;
    const reply = await ui.act(action);
    if (reply.ok) ui.play(action.type === 'play' ? 'drop' : 'tap');
    else draw();
  }

  function tap({ id }: HeldCard): void {
    const view = turn();
    if (!view) return;
    if (view.playable.includes(id)) {
      if (val(id) === V7) picker.ask(id);
      else void send({ type: 'play', card: id });
      return;
    }
    ui?.toast(
      view.penalty > 0
        ? `Poți răspunde doar cu 2 sau J (sau tragi ${view.penalty} cărți).`
        : 'Cartea nu se potrivește: aceeași culoare sau aceeași valoare. 7 merge oricând.',
      2600,
    );
  }

  // ---- events of the match

  function handleEvent(event: Event): void {
    if (!S || !ui || !S.game) return;
    if (event.t === 'start') deal(S);
    else if (event.t === 'play') {
      handlePlayedCard(event);
    } else if (event.t === 'skip' || event.t === 'draw' || event.t === 'penalty') {
      const mine = event.seat === S.me;
      const name = S.seats[event.seat]?.name ?? '';
      if (event.t === 'skip') ui.toast(mine ? 'Stai o tură.' : `${name} stă o tură.`, 2000);
      else if (!mine || event.t === 'penalty') ui.play('tap');
      if (mine || event.t === 'skip') return;
      seats.animateDraw(event.seat, S, event.t === 'penalty' ? event.n : 1, middle(deck));
      if (event.t === 'penalty') {
        // Penalties are at least two cards, but fewer are drawn if the pack runs out.
        const cards = event.n === 1 ? 'o carte' : `${event.n} cărți`;
        ui.toast(`${name} a tras ${cards}`, 1800);
      }
    }
  }

  function handlePlayedCard({
    seat,
    card,
    suit: named,
    penalty,
    left,
  }: Extract<Event, { t: 'play' }>) {
    if (!S || !ui) return;
    const mine = seat === S.me;
    const name = S.seats[seat]?.name ?? '';
    if (!mine) ui.play('drop');
    if (!mine && val(card) === V7) {
      ui.toast(`${name} a pus 7 și cere ${sign(named)} ${SUITS[named]}`, 2600);
    } else if (penalty > 0) ui.toast(`Următorul trage ${penalty} cărți!`, 2000);
    if (!mine && left === 1) ui.toast(`${name}: ULTIMA CARTE!`, 2000);
    const next = (seat + 1) % S.seatsN;
    if (!mine && val(card) === VA && next !== S.me) ui.toast(`${name} a pus un As!`, 1800);
  }

  /** Animates the deal: the other players get their cards one after another. */
  function deal(state: SepticaState): void {
    for (const [seat, count] of (state.game?.counts ?? []).entries())
      if (seat !== state.me) seats.animateDraw(seat, state, count, middle(deck), seat * 40);
  }

  // ---- updating the screen

  function draw(from?: Point): void {
    if (!S || !ui) return;
    const view = S.game;
    const mine = turn();
    seats.show(S, ui);
    showPile(view, from);
    hand.show(
      view?.hand ?? [],
      { turn: mine !== null, playable: mine?.playable ?? [] },
      middle(deck),
    );

    const drawable = mayDraw(mine);
    setText(need('deckN'), view?.deck ?? 52);
    deck.querySelector('.stock')?.classList.toggle('none', view?.deck === 0);
    deck.disabled = !drawable;
    const asked = view && view.suit !== suit(view.topId) ? view.suit : null;
    need('sSuit').hidden = asked === null;
    if (asked !== null) setText(need('sSuitI'), sign(asked));
    need('sSuitI').classList.toggle('red', asked === 1 || asked === 2);
    need('sPen').hidden = !view?.penalty;
    setText(need('sPen'), `+${view?.penalty ?? 0}`);

    showDraw(drawable);
    setText(
      need('btnDraw').querySelector('small'),
      view?.penalty ? `${view.penalty} CĂRȚI` : 'O CARTE',
    );
    need('btnPass').hidden = !mine || mine.drawn === null || mine.ace;
    showStay(Boolean(mine?.ace));
    setText(need('sMsg'), message(S, ui.myTurn()));
    need('sMsg').classList.toggle('mine', ui.myTurn());
  }

  return {
    tick: seats.tick,
    bubbleAt: (seat: number, state: SepticaState) => seats.bubbleAt(seat, state, 650),
    render(next: SepticaState, ev: SepticaState['ev'], handle: SepticaUi): void {
      // Finds out where the new top card comes from, while the player's hand still shows the card.
      const put = ev.findLast(event => event.t === 'play');
      const from =
        put && (put.seat === next.me ? hand.at(put.card) : seats.middleOf(put.seat, next));
      // After a reconnection it may already be the player's next turn, so `myTurn` isn't enough to
      // notice that the last turn is over.
      const passed = S?.turnNo !== next.turnNo;
      ui = handle;
      S = next;
      if (passed || !ui.myTurn()) picker.close();
      for (const event of ev) handleEvent(event);
      draw(from);
    },
  };
}
