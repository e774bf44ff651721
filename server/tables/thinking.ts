import { Worker } from 'node:worker_threads';
import type { Action } from '../../logic/match/game.ts';

export interface Thought {
  id: number;
  game: string;
  g: unknown;
  seat: number;
}
type Answer = { id: number; action: Action } | { id: number; error: string };

/** Lets computer players think on a thread of their own, while the game server goes on serving. */
export function openThinking() {
  const waiting = new Map<number, (answer: Answer) => void>();
  let worker: Worker | undefined;
  let last = 0;

  const start = (): Worker => {
    const built = !import.meta.url.endsWith('.ts');
    const file = new URL(built ? './thinker.js' : './thinker.ts', import.meta.url);
    const opened = new Worker(file, { execArgv: built ? [] : ['--import', 'tsx'] });
    // It must not keep a server alive that has closed.
    opened.unref();
    opened.on('message', (answer: Answer) => waiting.get(answer.id)?.(answer));
    opened.on('error', error => {
      worker = undefined;
      for (const [id, answer] of waiting) answer({ id, error: String(error) });
    });
    return opened;
  };

  return {
    async think(game: string, g: unknown, seat: number): Promise<Action> {
      worker ??= start();
      const id = ++last;
      const answered = new Promise<Answer>(done => waiting.set(id, done));
      try {
        worker.postMessage({ id, game, g, seat } satisfies Thought);
        const answer = await answered;
        if ('error' in answer) throw new Error(answer.error);
        return answer.action;
      } finally {
        waiting.delete(id);
      }
    },
    async close(): Promise<void> {
      await worker?.terminate();
    },
  };
}
