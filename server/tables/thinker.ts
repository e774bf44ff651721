import { parentPort } from 'node:worker_threads';
import * as published from '../../logic/index.ts';
import { matchGames } from '../../logic/match/rules.ts';
import type { Thought } from './thinking.ts';

// The thread on which computer players think.

const games = matchGames(published);

parentPort?.on('message', ({ id, game, g, seat }: Thought) => {
  try {
    parentPort?.postMessage({ id, action: games[game].bot(g, seat, Math.random) });
  } catch (error) {
    parentPort?.postMessage({ id, error: String(error) });
  }
});
