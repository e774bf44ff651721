import { expect, test } from 'vitest';
import { mind } from './thinker.ts';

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
  const ask = mind<{ play: () => number }>(open);
  await expect(ask('play')).rejects.toThrow('offline');
  await expect(ask('play')).rejects.toThrow('offline');
});
