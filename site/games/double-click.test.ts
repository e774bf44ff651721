import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TableEngine } from '../../logic/boards/backgammon.ts';
import { MoaraEngine } from '../../logic/boards/moara.ts';
import { SahEngine } from '../../logic/boards/sah.ts';
import { mountScreen } from '../../tests/kit/match-screen.ts';
import { players } from '../../tests/kit/timed-match.ts';
import { page as moara } from './moara/page.ts';
import { millScreen } from './moara/screen.ts';
import { page as sah } from './sah/page.ts';
import { chessScreen } from './sah/screen.ts';
import { page as table } from './table/page.ts';
import { tableScreen } from './table/screen.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

/** With this random number, seat 0 plays White. */
const first = () => 0;
const think = async () => [];

const chess = SahEngine.Game.newGame(players(2), first, {});
const backgammon = Object.assign(TableEngine.Game.newGame(players(2), Math.random, {}), {
  turn: 0,
  dice: [6, 4],
});
// All pieces are on the board, and seat 0 can move the one on point 4.
const mill = MoaraEngine.Game.newGame(players(2), first, {});
mill.s.hand = [0, 0];
mill.s.b.fill(0, 0, 4).fill(1, 20);

test.each([
  {
    name: 'chess',
    body: sah.body,
    open: () => chessScreen(think as never),
    game: SahEngine.Game.view(chess, 0),
    piece: '[aria-label^="e2"]',
  },
  {
    name: 'mill',
    body: moara.body,
    open: () => millScreen(think as never),
    game: MoaraEngine.Game.view(mill, 0),
    piece: '[aria-label^="Punctul 4:"]',
  },
  {
    name: 'backgammon',
    body: table.body,
    open: tableScreen,
    game: TableEngine.Game.view(backgammon, 0),
    piece: '[aria-label^="Punctul 24"]',
  },
])('$name: a double click selects a piece, a later click deselects it', play => {
  const ui = { myTurn: () => true, mayAct: () => true, sending: () => false, act() {} };
  // biome-ignore lint/suspicious/noExplicitAny: each game has its own type of state
  const show = mountScreen<any, any>(play.body, ui);
  show(play.open(), 0, play.game);
  /** Clicks at this time. The page is busy and reacts to each click a second after the last one. */
  const click = (at: number) => {
    vi.advanceTimersByTime(1000);
    const event = new MouseEvent('click', { bubbles: true });
    Object.defineProperty(event, 'timeStamp', { value: at });
    document.querySelector(play.piece)!.dispatchEvent(event);
    return document.querySelector('.sel') !== null;
  };
  expect([0, 300, 900].map(click)).toEqual([true, true, false]);
});
