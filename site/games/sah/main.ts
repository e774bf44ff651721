import './sah.css';
import '../../screens/match/board.css';
import type { ChessMatch } from '../../../logic/boards/sah/match.ts';
import { SahEngine } from '../../../logic/boards/sah.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { taskWorker } from '../../screens/match/task-worker.ts';
import { eventText } from './events.ts';
import { chessScreen } from './screen.ts';
import type { ChessTasks } from './thinking.ts';

void VeskProfile.ready().then(() => {
  const think = taskWorker<ChessTasks>(
    () => new Worker(new URL('./thinking.ts', import.meta.url), { type: 'module' }),
  );
  const screen = chessScreen(think);
  MatchUI.start({
    game: 'sah',
    title: 'Șah',
    Engine: SahEngine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    think: (g, seat) => think('play', g as ChessMatch, seat),
    bubbleAt: (seat, S) => [300, seat === Math.max(0, S.me) ? 900 : 260],
    sounds: {
      start: 'deal',
      move: 'chip',
      sel: 'chip',
      take: 'fold',
      check: 'allin',
      win: 'win',
      lose: 'fold',
    },
  });
});
