// Long thinking runs in a worker, so that clocks, moves and buttons never wait for it. A game that
// needs one has a small module that calls `offer`, and its screen asks through `mind`.

// biome-ignore lint/suspicious/noExplicitAny: each task has arguments of its own
type Tasks = Record<string, (...facts: any[]) => unknown>;

/** Asks for one task; rejects when the worker cannot do it. */
export type Mind<T extends Tasks> = <K extends keyof T>(
  task: K,
  ...facts: Parameters<T[K]>
) => Promise<ReturnType<T[K]>>;

interface Question {
  id: number;
  task: string;
  facts: unknown[];
}
type Reply = { id: number } & ({ answer: unknown } | { error: string });

/** In the worker: answers these tasks. */
export function offer(tasks: Tasks): void {
  addEventListener('message', ({ data }: MessageEvent<Question>) => {
    const { id, task, facts } = data;
    try {
      postMessage({ id, answer: tasks[task](...facts) });
    } catch (error) {
      postMessage({ id, error: String(error) });
    }
  });
}

/** In the page: the worker opens with the first question. */
export function mind<T extends Tasks>(open: () => Worker): Mind<T> {
  const waiting = new Map<number, (reply: Reply) => void>();
  let worker: Worker | undefined;
  let last = 0;

  const start = () => {
    const opened = open();
    opened.onmessage = ({ data }: MessageEvent<Reply>) => waiting.get(data.id)?.(data);
    opened.onerror = ({ message }) => {
      // One that could not be loaded stays silent for good: the next question opens another.
      opened.terminate();
      worker = undefined;
      for (const [id, answer] of waiting) answer({ id, error: message });
    };
    return opened;
  };

  return async (task, ...facts) => {
    worker ??= start();
    const id = ++last;
    worker.postMessage({ id, task: String(task), facts } satisfies Question);
    const reply = await new Promise<Reply>(done => waiting.set(id, done));
    waiting.delete(id);
    if ('error' in reply) throw new Error(reply.error);
    return reply.answer as ReturnType<T[typeof task]>;
  };
}
