/*
 * Checks on four board and card screens that the second click of a double click neither undoes nor
 * extends what the first one did. The positions are built once when the module loads and are
 * shared by the tests. Each test mounts a screen, shows it a position and sends clicks whose
 * timestamps are set by hand, independently of the fake clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TableEngine } from '../../logic/boards/backgammon.ts';
import { MoaraEngine } from '../../logic/boards/moara.ts';
import { SahEngine } from '../../logic/boards/sah.ts';
import { RemiEngine } from '../../logic/rummy/remi.ts';
import { mountScreen } from '../../tests/kit/match-screen.ts';
import { players } from '../../tests/kit/timed-match.ts';
import { page as moara } from './moara/page.ts';
import { millScreen } from './moara/screen.ts';
import { page as remi } from './remi/page.ts';
import { remiScreen } from './remi/screen.ts';
import { page as sah } from './sah/page.ts';
import { chessScreen } from './sah/screen.ts';
import { page as table } from './table/page.ts';
import { tableScreen } from './table/screen.ts';

// The `click` helper moves the clock forward, which works only with fake timers.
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
/**
 * Replaces the random opening with fixed values. From point 24 the 6 leads to point 18, the target
 * in the last test, and the 4 stays unused.
 */
const backgammon = Object.assign(TableEngine.Game.newGame(players(2), Math.random, {}), {
  turn: 0,
  dice: [6, 4],
});
// All pieces are on the board, and seat 0 can move the one on point 4.
const mill = MoaraEngine.Game.newGame(players(2), first, {});
mill.s.hand = [0, 0];
// `fill` leaves out its end index, so seat 0 gets indexes 0 to 3 and seat 1 gets index 20 to the
// end.
mill.s.b.fill(0, 0, 4).fill(1, 20);

const ui = { myTurn: () => true, mayAct: () => true, sending: () => false, act() {} };
/**
 * Clicks an element at the time `at`. Simulates a busy page, which handles each click a second
 * later.
 */
const click = (element: string, at: number) => {
  vi.advanceTimersByTime(1000);
  const event = new MouseEvent('click', { bubbles: true });
  // `timeStamp` is read-only on events, so an own property has to cover it.
  Object.defineProperty(event, 'timeStamp', { value: at });
  document.querySelector(element)!.dispatchEvent(event);
};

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
  {
    name: 'rummy',
    body: remi.body,
    open: () => remiScreen('remi'),
    game: RemiEngine.Game.view(RemiEngine.Game.newGame(players(2), first, {}), 0),
    piece: '#rack > .tile',
  },
])('$name: a double click selects a piece, a later click deselects it', play => {
  // biome-ignore lint/suspicious/noExplicitAny: each game has its own type of state
  const show = mountScreen<any, any>(play.body, ui);
  show(play.open(), 0, play.game);
  // The click at 300 belongs to the double click begun at 0, so the piece stays selected. The one
  // at 900 comes 600 ms later and counts as a new click.
  const selects = [0, 300, 900].map(at => {
    click(play.piece, at);
    return document.querySelector('.sel, .chosen') !== null;
  });
  expect(selects).toEqual([true, true, false]);
});

test('backgammon: a double click on a point moves the checker there and no further', () => {
  // biome-ignore lint/suspicious/noExplicitAny: only the fields that the screen reads
  const show = mountScreen<any, any>(table.body, ui);
  show(tableScreen(), 0, TableEngine.Game.view(backgammon, 0));
  click('[aria-label^="Punctul 24"]', 0);
  const target = '[aria-label^="Punctul 18"]';
  // The click at 900 brings the checker to point 18, and the one at 1200 must leave it there. At
  // 1800 a separate click acts again, and the label loses its count.
  const checkers = [900, 1200, 1800].map(at => {
    click(target, at);
    return document.querySelector(target)!.getAttribute('aria-label');
  });
  expect(checkers).toEqual(['Punctul 18: 1 deschise', 'Punctul 18: 1 deschise', 'Punctul 18']);
});
