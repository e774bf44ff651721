/*
 * Draws the bingo table from each state and plays the sounds of its events. The function returned
 * by bingoScreen handles events first, then passes the state to the board, drum, cards and player
 * list. Each part is a closure that looked up its elements at creation and remembers what it needs
 * between calls. The banner alone is driven by an event, so a state without one never opens it.
 */
import { BingoEngine } from '../../../logic/party/bingo.ts';
import { el, need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { ball, letters, setSentence } from './ball.ts';
import { ownCards } from './cards.ts';
import { playerList } from './players.ts';
import type { BingoState } from './types.ts';

const BANNER_MS = 2600;
/**
 * Number of previous balls listed next to the newest one.
 */
const EARLIER = 6;

interface ScreenTools {
  play(sound: string): void;
  toast(text: string, ms?: number): void;
}

/**
 * Call it once per page, since the board and the player list append their elements when created.
 */
export function bingoScreen() {
  const showBoard = board();
  const showDrum = drum();
  const showBanner = banner();
  const showCards = ownCards();
  const showPlayers = playerList();

  return (S: BingoState, ev: BingoState['ev'], ui: ScreenTools): void => {
    for (const event of ev) {
      if (event.t === 'bingo_start') ui.play('start');
      if (event.t === 'ball') ui.play('ball');
      if (event.t === 'bingo') {
        // One event can name several winning seats, so the player may share the win.
        const mine = event.seats.includes(S.me);
        ui.play(mine ? 'bingo' : 'other');
        showBanner(event.seats, S);
      }
    }
    // Requires a ball event in this update, so a state that merely repeats the situation doesn't
    // bring the message back.
    if (ev.some(event => event.t === 'ball') && isNowOneAway(S))
      ui.toast('Îți mai trebuie un singur număr!', 1800);
    showBoard(S.game?.drawn ?? []);
    showDrum(S);
    showCards(S);
    showPlayers(S);
  };
}

/**
 * Whether the latest ball left the player one number away from a bingo, for the first time in this
 * match.
 */
function isNowOneAway({ game }: BingoState): boolean {
  if (!game || game.ended) return false;
  const least = (drawn: number[]) => {
    const all = new Set(drawn);
    return game.cards.map(card => BingoEngine.missing(card, all, game.mode));
  };
  // Compares the cards with and without the latest ball. Going from 2 missing to 1 on the first
  // card gives true; a second card reaching 1 while the first is still there gives false.
  return least(game.drawn).includes(1) && !least(game.drawn.slice(0, -1)).includes(1);
}

function board() {
  const numbers = new Map<number, HTMLElement>();
  // The grid is filled row by row, but the numbers count down its columns.
  for (let i = 0; i < 75; i++) {
    // The remainder picks the column and the quotient the row: i = 0, 1 and 5 give 1, 16 and 2,
    // and i = 74 gives 75.
    const n = (i % 5) * 15 + Math.floor(i / 5) + 1;
    numbers.set(n, el('span', { 'data-l': BingoEngine.letterOf(n) }, n));
  }
  need('bBoard').append(letters(), el('div', {}, ...numbers.values()));
  return (drawn: number[]): void => {
    const all = new Set(drawn);
    for (const [n, cell] of numbers) {
      cell.classList.toggle('on', all.has(n));
      // With no balls drawn, at(-1) is undefined and no cell is marked.
      cell.classList.toggle('last', n === drawn.at(-1));
    }
  };
}

function drum() {
  const [top, count, earlier, mode] = ['bTop', 'bCount', 'bLast', 'bMode'].map(id => need(id));
  /**
   * Numbers of all drawn balls as last shown. Their count isn't enough to detect changes: after a
   * reconnection, another match may have drawn just as many.
   */
  let shown = '';
  const idle = () => {
    top.classList.add('idle');
    top.replaceChildren(el('span', { class: 'ball' }, el('i', {}, 'BINGO'), el('b', {}, '?')));
    earlier.replaceChildren();
  };
  idle();

  return ({ game, phase }: BingoState): void => {
    if (!game) setSentence(mode, '');
    else if (game.mode === 'plin') setSentence(mode, 'Câștigă primul cu <b>BILETUL PLIN</b>');
    else setSentence(mode, 'Câștigă primul cu o <b>LINIE</b>: rând, coloană sau diagonală');

    // Covers both a missing match and one whose first ball hasn't come yet.
    if (!game?.last) {
      // Resets the drum only if balls were shown, so that waiting states don't rebuild it each
      // time.
      if (shown !== '') idle();
      shown = '';
      const waits = phase === 'waiting' ? 'Se așteaptă jucători' : '';
      setSentence(count, phase === 'playing' ? 'Prima bilă vine imediat…' : waits);
      return;
    }
    const { drawn, last } = game;
    // Repeated states stop here; otherwise the drop animation would restart without a new ball.
    if (drawn.join() === shown) return;
    shown = drawn.join();
    top.classList.remove('idle');
    top.replaceChildren(ball(last));
    restartAnimation(top, 'drop');
    setSentence(count, `Bila <b>${drawn.length}</b> din 75`);
    // Takes up to six balls before the newest, latest first: after 4, 20 and 61 it lists 20 and
    // then 4.
    earlier.replaceChildren(
      ...drawn
        .slice(-1 - EARLIER, -1)
        .reverse()
        .map(ball),
    );
  };
}

function banner() {
  const box = need('bBanner');
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (winners: number[], { seats, me }: BingoState): void => {
    // Puts a separator before each winner except the first. Names are passed to el and not to
    // setSentence, which would parse them as HTML.
    const names = winners.flatMap((seat, i) => [
      i > 0 && ' · ',
      seat === me
        ? el('span', {}, 'Tu')
        : el('span', { 'data-noi18n': true }, seats[seat]?.name ?? '?'),
    ]);
    box.replaceChildren(el('b', {}, 'BINGO!'), el('p', {}, ...names));
    box.classList.toggle('mine', winners.includes(me));
    box.hidden = false;
    // Without this, the timer of an earlier banner could hide a new one before its full 2600 ms.
    clearTimeout(timer);
    timer = setTimeout(() => {
      box.hidden = true;
    }, BANNER_MS);
  };
}
