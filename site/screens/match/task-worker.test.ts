import { expect, test } from 'vitest';
import { taskWorker } from './task-worker.ts';

test('rejects every request if the worker cannot be loaded', async () => {
  const open = () => {
    const worker = {
      terminate() {},
      postMessage() {},
      onerror: (_: { message: string }) => {},
    };
    setTimeout(() => worker.onerror({ message: 'offline' }));
    return worker as unknown as Worker;
  };
  const ask = taskWorker<{ play: () => number }>(open);
  await expect(ask('play')).rejects.toThrow('offline');
  await expect(ask('play')).rejects.toThrow('offline');
});
