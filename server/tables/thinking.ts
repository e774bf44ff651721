import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import type { Action } from '../../logic/match/game.ts';

export interface BotTask {
  game: string;
  g: unknown;
  seat: number;
}
/**
 * The result of a worker thread. `plan` is what the computer player has noted for its next turn.
 * The thread notes it in a copy of the game's record, so the main thread has to add it to the
 * original.
 */
export type BotResult = { action: Action; plan?: unknown } | { error: string };

type Callback = (answer: BotResult) => void;

/**
 * Maximum number of threads. Six are enough for 200 computer players at chess tables to move
 * without delay.
 */
const MAX_THREADS = 6;

export interface Thinking {
  think(game: string, g: unknown, seat: number): Promise<Action>;
  close(): Promise<void>;
}

function openThread(): Worker {
  const built = !import.meta.url.endsWith('.ts');
  if (built) return new Worker(new URL('./thinker.js', import.meta.url));
  // Worker threads don't inherit the TypeScript loader of the main thread, so it is registered
  // again.
  const source = new URL('./thinker.ts', import.meta.url);
  const read = `import('tsx/esm/api').then(({ register }) => (register(), import('${source}')))`;
  return new Worker(read, { eval: true, execArgv: [] });
}

/**
 * Calculates the actions of computer players on worker threads, so that the server isn't blocked.
 */
export function openThinking(most = Math.min(MAX_THREADS, availableParallelism() - 1)): Thinking {
  /** The threads, each with the callback for its current task; undefined while it is idle. */
  const threads = new Map<Worker, Callback | undefined>();
  const waiting: (BotTask & { answer: Callback })[] = [];

  const start = (): Worker => {
    const thread = openThread();
    // Lets the process exit without waiting for this thread.
    thread.unref();
    thread.on('message', (answer: BotResult) => {
      threads.get(thread)?.(answer);
      threads.set(thread, undefined);
      next();
    });
    thread.on('error', error => {
      threads.get(thread)?.({ error: String(error) });
      threads.delete(thread);
      next();
    });
    return thread;
  };

  /** Gives the oldest waiting task to an idle thread. */
  const next = (): void => {
    if (waiting.length === 0) return;
    let thread = [...threads.keys()].find(each => !threads.get(each));
    if (!thread && threads.size < Math.max(1, most)) thread = start();
    if (!thread) return;
    const { answer, ...thought } = waiting.shift()!;
    threads.set(thread, answer);
    thread.postMessage(thought satisfies BotTask);
  };

  return {
    async think(game, g, seat) {
      const result = await new Promise<BotResult>(answer => {
        waiting.push({ game, g, seat, answer });
        next();
      });
      if ('error' in result) throw new Error(result.error);
      if ('plan' in result) Object.assign(g as object, { plan: result.plan });
      return result.action;
    },
    async close() {
      await Promise.all([...threads.keys()].map(thread => thread.terminate()));
    },
  };
}
