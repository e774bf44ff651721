// Runs long calculations of computer players in a web worker, so that they don't block the page.
// The game's worker module calls `serveTasks`; its screen sends requests through `taskWorker`.

// biome-ignore lint/suspicious/noExplicitAny: each task has arguments of its own
type Tasks = Record<string, (...args: any[]) => unknown>;

/**
 * Runs a task in the worker and resolves to its result. Rejects if the task throws an error or the
 * worker fails.
 */
export type RunTask<T extends Tasks> = <K extends keyof T>(
  task: K,
  ...args: Parameters<T[K]>
) => Promise<ReturnType<T[K]>>;

interface TaskRequest {
  id: number;
  task: string;
  args: unknown[];
}
type Reply = { id: number } & ({ answer: unknown } | { error: string });

/** Called in the worker: runs these tasks when the page requests them. */
export function serveTasks(tasks: Tasks): void {
  addEventListener('message', ({ data }: MessageEvent<TaskRequest>) => {
    const { id, task, args } = data;
    try {
      postMessage({ id, answer: tasks[task](...args) });
    } catch (error) {
      postMessage({ id, error: String(error) });
    }
  });
}

/**
 * Called in the page: returns a function that runs tasks in the worker. The first task starts it.
 */
export function taskWorker<T extends Tasks>(open: () => Worker): RunTask<T> {
  const waiting = new Map<number, (reply: Reply) => void>();
  let worker: Worker | undefined;
  let last = 0;

  const start = () => {
    const opened = open();
    opened.onmessage = ({ data }: MessageEvent<Reply>) => waiting.get(data.id)?.(data);
    opened.onerror = ({ message }) => {
      // A worker that failed to load never replies, so the next request starts a new one.
      opened.terminate();
      worker = undefined;
      for (const [id, answer] of waiting) answer({ id, error: message });
    };
    return opened;
  };

  return async (task, ...args) => {
    worker ??= start();
    const id = ++last;
    worker.postMessage({ id, task: String(task), args } satisfies TaskRequest);
    const reply = await new Promise<Reply>(done => waiting.set(id, done));
    waiting.delete(id);
    if ('error' in reply) throw new Error(reply.error);
    return reply.answer as ReturnType<T[typeof task]>;
  };
}
