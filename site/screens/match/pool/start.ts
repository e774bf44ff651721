import type { AnyGame } from '../../../../logic/match/game.ts';
import { VeskProfile } from '../../../player/profile.ts';
import { MatchUI } from '../screen.ts';
import { taskWorker } from '../task-worker.ts';
import type { MatchOptions } from '../types.ts';
import { poolScreen } from './screen.ts';
import type { PoolTasks } from './thinking.ts';
import type { PoolEvent, PoolGame, PoolView } from './types.ts';

type Page<G extends AnyGame> = Pick<MatchOptions<G>, 'title' | 'Engine' | 'lobbyLine'> & {
  game: keyof PoolTasks;
};

/** Starts the page of a pool game once the player's profile has been loaded. */
export function startPool<G extends AnyGame, V extends PoolView, E extends PoolEvent>(
  page: Page<G>,
  look: PoolGame<V, E>,
): void {
  // Loads the font of the numbers on the balls first, because they are drawn only once.
  const type = document.fonts.load('800 62px "Barlow Condensed"', '8').catch(() => []);
  void Promise.all([VeskProfile.ready(), type]).then(() => {
    const think = taskWorker<PoolTasks>(
      () => new Worker(new URL('./thinking.ts', import.meta.url), { type: 'module' }),
    );
    const { render, tick, resultDelay } = poolScreen(look);
    MatchUI.start({
      ...page,
      render,
      tick,
      resultDelay,
      // biome-ignore lint/suspicious/noExplicitAny: `g` is always a state of this page's game
      think: (g: any, seat) => think(page.game, g, seat),
      bubbleAt: (seat, S) => [seat === Math.max(0, S.me) ? 320 : 1600, 250],
      sounds: {
        start: 'deal',
        cue: 'chip',
        pot: 'allin',
        zin: 'turn',
        zout: 'turn',
        win: 'win',
        lose: 'fold',
      },
    });
  });
}
