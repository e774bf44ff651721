/*
 * Starts the mill game once the player's profile is ready. It connects the shared match screen
 * with the rules engine, the board's screen and a worker that computes moves and hints away from
 * the page's thread.
 */
import '../../base/scene.css';
import './moara.css';
import '../../screens/match/board.css';
import type { MoaraMatch } from '../../../logic/boards/moara/match.ts';
import { MoaraEngine } from '../../../logic/boards/moara.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { taskWorker } from '../../screens/match/task-worker.ts';
import { eventText, millScreen } from './screen.ts';
import type { MillTasks } from './thinking.ts';

void VeskProfile.ready().then(() => {
  const think = taskWorker<MillTasks>(
    () => new Worker(new URL('./thinking.ts', import.meta.url), { type: 'module' }),
  );
  const screen = millScreen(think);
  MatchUI.start({
    game: 'moara',
    title: 'Moară',
    Engine: MoaraEngine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    async think(g, seat) {
      const { action, plan } = await think('play', g as MoaraMatch, seat);
      // The worker gets a copy of the match, so the plan it returns has to be stored here to be
      // passed along with this match next time.
      (g as MoaraMatch).plan = plan;
      return action;
    },
    // The viewer's own seat, or seat 0 for spectators, has its bubble on the left.
    bubbleAt: (seat, S) => [seat === Math.max(0, S.me) ? 326 : 1594, 170],
    sounds: {
      start: 'deal',
      move: 'chip',
      sel: 'chip',
      mill: 'allin',
      take: 'fold',
      win: 'win',
      lose: 'fold',
    },
  });
});
