/*
 * Starts the match screen for either backgammon page once the profile is ready. `TB_GAME` decides
 * which game is requested and which texts are shown; engine, board and event texts are the same
 * for both.
 */
import '../../base/scene.css';
import './table.css';
import '../../screens/match/board.css';
import { TableEngine } from '../../../logic/boards/backgammon.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { eventText, tableScreen } from './screen.ts';

declare module '../../base/scope.ts' {
  interface PageScope {
    /** The backgammon game of this page: `table_ro` for the Romanian one. */
    TB_GAME?: string;
  }
}

const romanian = scope.TB_GAME === 'table_ro';

void VeskProfile.ready().then(() => {
  const screen = tableScreen();
  MatchUI.start({
    game: romanian ? 'table_ro' : 'table',
    title: romanian ? 'Table românești' : 'Table',
    Engine: TableEngine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    lobbyLine: romanian
      ? ({ points = 1 }) =>
          points > 1
            ? `Partidă până la ${points} · marte = 2 puncte`
            : 'O singură mână · marte se plătește dublu'
      : undefined,
    // The viewer's own seat is at the bottom. A spectator has a negative `me`, which `Math.max`
    // turns into seat 0, so that seat's bubble appears at 800 and the other at 270.
    bubbleAt: (seat, S) => [140, seat === Math.max(0, S.me) ? 800 : 270],
    sounds: { start: 'deal', move: 'chip', hit: 'allin', win: 'win', lose: 'fold' },
  });
});
