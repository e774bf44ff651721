import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import type { Action } from '../../logic/match/game.ts';

export interface Thought {
  game: string;
  g: unknown;
  seat: number;
}
/** With the action comes what the computer noted in its copy of the record for its next turn. */
export type Answer = { action: Action; plan?: unknown } | { error: string };

type Tell = (answer: Answer) => void;

/** More bring nothing: even two hundred hard chess players then answer without a wait. */
const MOST = 6;

export interface Thinking {
  think(game: string, g: unknown, seat: number): Promise<Action>;
  close(): Promise<void>;
}

function openThread(): Worker {
  const built = !import.meta.url.endsWith('.ts');
  if (built) return new Worker(new URL('./thinker.js', import.meta.url));
  // A thread doesn't take over what lets this one read TypeScript.
  const source = new URL('./thinker.ts', import.meta.url);
  const read = `import('tsx/esm/api').then(({ register }) => (register(), import('${source}')))`;
  return new Worker(read, { eval: true, execArgv: [] });
}

/** A pool of worker threads on which computer players think, while the game server goes on serving. */
export function openThinking(most = Math.min(MOST, availableParallelism() - 1)): Thinking {
  /** Each thread with whoever waits for its answer; nobody while it has nothing to do. */
  const threads = new Map<Worker, Tell | undefined>();
  const waiting: (Thought & { answer: Tell })[] = [];

  const start = (): Worker => {
    const thread = openThread();
    // It must not keep a server alive that has closed.
    thread.unref();
    thread.on('message', (answer: Answer) => {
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

  /** Whoever has waited longest comes first. */
  const next = (): void => {
    if (waiting.length === 0) return;
    let thread = [...threads.keys()].find(each => !threads.get(each));
    if (!thread && threads.size < Math.max(1, most)) thread = start();
    if (!thread) return;
    const { answer, ...thought } = waiting.shift()!;
    threads.set(thread, answer);
    thread.postMessage(thought satisfies Thought);
  };

  return {
    async think(game, g, seat) {
      const told = await new Promise<Answer>(answer => {
        waiting.push({ game, g, seat, answer });
        next();
      });
      if ('error' in told) throw new Error(told.error);
      if ('plan' in told) Object.assign(g as object, { plan: told.plan });
      return told.action;
    },
    async close() {
      await Promise.all([...threads.keys()].map(thread => thread.terminate()));
    },
  };
}
