import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { expect, onTestFinished } from 'vitest';
import { WebSocket } from 'ws';
import { onPath } from './chromium.ts';

// A page in Firefox as it is installed. What drives the other browser asks for more than Firefox
// knows so far; the few commands needed here are sent as they are (WebDriver BiDi).

export const [FIREFOX] = onPath('firefox', 'firefox-esr');

/** What Firefox sends: the answer to a command, or a message of the page's console. */
interface Told {
  id?: number;
  message?: string;
  // biome-ignore lint/suspicious/noExplicitAny: each command has its own
  result?: any;
  params?: { level?: string; text?: string };
}

/** Starts a Firefox of the test's own; answers where it listens. */
async function start(): Promise<string> {
  const profile = mkdtempSync(join(tmpdir(), 'veskora-firefox-'));
  const options = ['--headless', '--profile', profile, '--remote-debugging-port=0'];
  const firefox = spawn(FIREFOX!, options, { stdio: ['ignore', 'ignore', 'pipe'] });
  const ended = once(firefox, 'exit');
  onTestFinished(async () => {
    firefox.kill();
    await ended;
    rmSync(profile, { recursive: true, force: true });
  });
  for await (const line of createInterface(firefox.stderr)) {
    const address = /listening on (ws:.+)/.exec(line)?.[1];
    if (address) return `${address}/session`;
  }
  throw new Error('Firefox did not start.');
}

/** Opens an address as a new player; the end of the test closes it. */
export async function openInFirefox(url: string) {
  const socket = new WebSocket(await start());
  await once(socket, 'open');

  const complaints: string[] = [];
  const asked: ((told: Told) => void)[] = [];
  socket.on('message', data => {
    const told: Told = JSON.parse(String(data));
    if (told.id !== undefined) asked[told.id](told);
    else if (told.params?.level === 'error') complaints.push(told.params.text ?? '');
  });
  const ask = async (method: string, params: object = {}) => {
    const answer = new Promise<Told>(done => {
      socket.send(JSON.stringify({ id: asked.push(done) - 1, method, params }));
    });
    const { result, message } = await answer;
    if (!result) throw new Error(`${method}: ${message}`);
    return result;
  };

  await ask('session.new', { capabilities: {} });
  await ask('session.subscribe', { events: ['log.entryAdded'] });
  const { context } = (await ask('browsingContext.getTree')).contexts[0];
  await ask('browsingContext.navigate', { context, url, wait: 'complete' });

  /** What an expression is worth in the page: a text, a number, true or false. */
  const read = async (expression: string) => {
    const options = { expression, target: { context }, awaitPromise: false };
    return (await ask('script.evaluate', options)).result?.value;
  };
  return {
    complaints,
    read,
    /** Clicks what is there and no longer behind the curtain; `depth` is below its upper edge. */
    async click(selector: string, depth = 0.5): Promise<void> {
      const place = `(() => {
        const box = document.querySelector('${selector}')?.getBoundingClientRect();
        const spot = box && [box.x + box.width / 2, box.y + box.height * ${depth}].map(Math.round);
        return spot && !document.elementFromPoint(...spot)?.closest('#vqFx') && spot.join();
      })()`;
      await expect.poll(() => read(place)).toMatch(/,/);
      const [x, y] = (await read(place)).split(',').map(Number);
      const actions = [
        { type: 'pointerMove', x, y },
        { type: 'pointerDown', button: 0 },
        { type: 'pointerUp', button: 0 },
      ];
      const mouse = { type: 'pointer', id: 'mouse', actions };
      await ask('input.performActions', { context, actions: [mouse] });
    },
  };
}
