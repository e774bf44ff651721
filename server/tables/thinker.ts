import { parentPort } from 'node:worker_threads';
import * as published from '../../logic/index.ts';
import { matchGames } from '../../logic/match/rules.ts';
import type { BotResult, BotTask } from './thinking.ts';

// Worker thread that calculates the actions of computer players.

const games = matchGames(published);

const answer = ({ game, g, seat }: BotTask): BotResult => {
  try {
    const action = games[game].bot(g, seat, Math.random);
    const { plan } = g as { plan?: unknown };
    return plan === undefined ? { action } : { action, plan };
  } catch (error) {
    return { error: String(error) };
  }
};

parentPort?.on('message', (thought: BotTask) => parentPort?.postMessage(answer(thought)));
