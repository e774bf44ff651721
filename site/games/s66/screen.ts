import type { CardText } from '../../../logic/base/cards.ts';
import { el, need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { middle } from '../../base/stage.ts';
import { setText } from '../../base/text.ts';
import type { Point } from '../../screens/cards/flight.ts';
import { seatOffset, tableSeats } from '../../screens/match/seats.ts';
import { playedCardText } from '../../screens/match/shedding/played-card-text.ts';
import { isRed } from './card.ts';
import { backs, ownHand } from './hands.ts';
import { showScore } from './score.ts';
import { showTalon } from './talon.ts';
import { trickArea } from './trick.ts';
import type { S66State, S66Ui, S66View } from './types.ts';
import { handResult, nameAt, signOf, stockHint, turnLine, worth } from './words.ts';

type Event = S66State['ev'][number];
type Action = Parameters<S66Ui['act']>[0];

const BANNER_AFTER_MS = 900;
const BANNER_MS = 3000;

export const eventText = (event: Event, S: S66State): string | undefined =>
  event.t === 'play' ? playedCardText(event.seat, event.c, S) : undefined;

export function s66Screen() {
  let ui: S66Ui | undefined;
  let S: S66State | undefined;
  let chosen: CardText | null = null;
  /** Position of the card that the player played last; from there it flies to the trick. */
  let playedFrom: Point | undefined;
  let banner: ReturnType<typeof setTimeout> | undefined;
  let bubble: ReturnType<typeof setTimeout> | undefined;

  const isBottom = (seat: number) => S !== undefined && seatOffset(seat, S) === 0;
  const talon = need('tStack');
  const trick = trickArea(need('trick'), isBottom);
  const opposite = backs(need('oppHand'));
  const watched = backs(need('myHand'), true);
  const hand = ownHand(need('myHand'), tap);
  const seats = tableSeats<S66State>({
    host: need('plates'),
    platePositions: {
      2: [
        [70, 850],
        [70, 130],
      ],
    },
    radius: 66,
    line: (seat, { game }) => (game ? `Levate ${game.tricks[seat]}` : ''),
    decorate({ root }, seat, { game }) {
      root.id = isBottom(seat) ? 'plate0' : 'plate1';
      const suits = game?.mar[seat] ?? [];
      const row = root.querySelector('.mar') ?? el('div', { class: 'mar' });
      if (!row.isConnected) root.append(row);
      const chips = suits.map(suit =>
        el('b', { class: isRed(suit) ? 'red' : '' }, `${signOf(suit)} ${worth(suit, game!)}`),
      );
      row.replaceChildren(...chips);
    },
  });

  /** Returns the game if it is waiting for this player, otherwise null. */
  const turn = (): S66View | null => (ui?.mayAct() && S?.game) || null;

  need('btnPlay').addEventListener('click', () => void (chosen && play(chosen)));
  need('btnSwap').addEventListener('click', () => void send({ type: 'swap' }));
  need('btnClose').addEventListener('click', () => {
    const turnNo = S?.turnNo;
    ui?.modal(
      'ÎNCHIZI TALONUL?',
      'Nu se mai trag cărți. Trebuie să faci 66 doar cu ce ai în mână; altfel adversarul ia cel puțin 2 puncte.',
      [
        ['NU', 'ghost'],
        ['ÎNCHID', 'gold', () => void send({ type: 'close' }, turnNo)],
      ],
    );
  });

  /** Sends an action, unless another one is still pending. */
  async function send(action: Action, turnNo?: number): Promise<void> {
    if (!ui || !turn()) return;
    const answer = ui.act(action, turnNo);
    draw();
    if (!(await answer).ok) draw();
  }

  async function play(card: CardText): Promise<void> {
    if (!turn()) return;
    playedFrom = hand.at(card);
    chosen = null;
    ui?.play('card');
    await send({ type: 'play', card });
  }

  function tap(card: CardText): void {
    const view = turn();
    if (!view) return;
    if (!view.legal.includes(card)) {
      const must = 'Trebuie să răspunzi la culoare (și să iei dacă poți) sau să tai cu atu.';
      ui?.toast(view.strict ? must : 'Nu poți juca acum cartea asta.', 2400);
    } else if (card === chosen) void play(card);
    else {
      chosen = card;
      ui?.play('sel');
      draw();
    }
  }

  // ---- events of the match

  function say(text: string, ms: number): void {
    clearTimeout(bubble);
    const box = need('say');
    setText(box, text);
    box.hidden = false;
    restartAnimation(box, 'on');
    bubble = setTimeout(() => {
      box.hidden = true;
    }, ms);
  }

  const originOf = ({ seat }: { seat: number }): Point =>
    seat === S?.me
      ? (playedFrom ?? middle(need('myHand')))
      : { x: 960, y: isBottom(seat) ? 900 : 200 };

  function handleEvent(event: Event): void {
    if (!S || !ui) return;
    const { me } = S;
    if (event.t === 'start') trick.clear();
    else if (event.t === 'deal') {
      hand.clear();
      opposite(0);
      ui.toast(`Mâna ${event.hand} · atu ${signOf(event.trump[1])}`, 2000);
      // At the start of a match, the `start` event already plays this sound.
      if (!S.ev.some(({ t }) => t === 'start')) ui.play('deal');
    } else if (event.t === 'play') {
      if (event.seat !== me) ui.play('card');
      trick.free();
    } else if (event.t === 'marriage') {
      const { seat, p, suit, counted } = event;
      say(`${seat === me ? '' : `${nameAt(S, seat)}: `}${p}! ${signOf(suit)}`, 1700);
      ui.play('mar');
      if (seat === me && !counted) ui.toast(`Mariaj ${p}: se adaugă după prima ta levată`, 2600);
    } else if (event.t === 'close') {
      const mine = event.seat === me;
      say(mine ? 'Ai închis talonul!' : `${nameAt(S, event.seat)} a închis talonul!`, 1800);
      ui.play('mar');
    } else if (event.t === 'swap') {
      const other = `${nameAt(S, event.seat)} a schimbat 9 de atu`;
      ui.toast(event.seat === me ? 'Ai schimbat 9 de atu cu atuul întors' : other, 2200);
    } else if (event.t === 'trick') {
      trick.complete(event.cards, event.winner, originOf, draw);
    } else if (event.t === 'handEnd') {
      ui.play(event.winner === me ? 'win' : 'lose');
      showBanner(handResult(event, S));
    }
  }

  function showBanner([title, text, score]: [string, string, string]): void {
    clearTimeout(banner);
    const box = need('handEnd');
    banner = setTimeout(() => {
      setText(need('heTitle'), title);
      setText(need('heText'), text);
      setText(need('heScore'), score);
      box.hidden = false;
      banner = setTimeout(closeBanner, BANNER_MS);
    }, BANNER_AFTER_MS);
  }

  function closeBanner(): void {
    clearTimeout(banner);
    need('handEnd').hidden = true;
  }

  // ---- updating the screen

  function draw(): void {
    if (!S || !ui) return;
    const view = S.game;
    const mine = turn();
    const stock = middle(talon);
    if (!mine || (chosen && !mine.legal.includes(chosen))) chosen = null;

    showScore(S);
    showTalon(S);
    if (!trick.held()) trick.lay(view?.table ?? [], originOf);
    const bottom = Math.max(0, S.me);
    opposite(view?.n[1 - bottom] ?? 0, stock);
    if (S.me < 0) {
      hand.clear();
      watched(view?.n[0] ?? 0, stock);
    } else {
      const marriage = (card: CardText) =>
        mine && 'KQ'.includes(card[0]) && mine.marriages.includes(card[1])
          ? worth(card[1], mine)
          : 0;
      const marks = { turn: mine !== null, legal: mine?.legal ?? [], chosen, marriage };
      hand.show(view?.hands[S.me] ?? [], marks, stock);
      const bonus = chosen ? marriage(chosen) : 0;
      setText(need('playTxt'), bonus ? `Joacă + ${bonus}!` : 'Joacă cartea');
    }

    need<HTMLButtonElement>('btnPlay').disabled = !chosen;
    need<HTMLButtonElement>('btnSwap').disabled = !mine?.canSwap;
    need<HTMLButtonElement>('btnClose').disabled = !mine?.canClose;
    setText(need('aNote'), stockHint(S, ui.myTurn()));
    need('turnPill').hidden = !view || S.phase !== 'playing';
    need('turnPill').classList.toggle('mine', ui.myTurn());
    setText(need('bMsg'), turnLine(S, ui.myTurn()));
  }

  return {
    tick: seats.tick,
    render(next: S66State, ev: S66State['ev'], handle: S66Ui): void {
      const before = S;
      ui = handle;
      S = next;
      // Exchanging the trump or closing the stock doesn't restart the countdown of the turn.
      const goesOn =
        before?.current === next.current &&
        before.game?.table.length === next.game?.table.length &&
        Boolean(before.game && next.game);
      for (const event of ev) handleEvent(event);
      // After a reconnection, the next hand may already be in progress, and the banner would cover
      // its tricks.
      if (next.phase === 'playing' && next.game?.tricks.some(taken => taken > 0)) closeBanner();
      seats.show(next, handle, goesOn);
      draw();
    },
  };
}
