import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { expect, onTestFinished } from 'vitest';
import { WebSocket } from 'ws';
import { onPath } from './chromium.ts';

// Controls an installed Firefox over WebDriver BiDi, because Playwright only supports its own build
// of Firefox.

export const [FIREFOX] = onPath('firefox', 'firefox-esr');

/** A message from Firefox: the result of a command, or an entry of the page's console. */
interface FirefoxMessage {
  id?: number;
  message?: string;
  // biome-ignore lint/suspicious/noExplicitAny: each command has its own type of result
  result?: any;
  params?: { level?: string; text?: string };
}

/** Starts Firefox with a new profile and returns the address of its WebSocket. */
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

/** Opens a URL as a new player. Firefox is closed at the end of the test. */
export async function openInFirefox(url: string) {
  const socket = new WebSocket(await start());
  await once(socket, 'open');

  const complaints: string[] = [];
  const asked: ((received: FirefoxMessage) => void)[] = [];
  socket.on('message', data => {
    const received: FirefoxMessage = JSON.parse(String(data));
    if (received.id !== undefined) asked[received.id](received);
    else if (received.params?.level === 'error') complaints.push(received.params.text ?? '');
  });
  const ask = async (method: string, params: object = {}) => {
    const answer = new Promise<FirefoxMessage>(done => {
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

  /** Evaluates an expression in the page. Returns a string, number or boolean. */
  const read = async (expression: string) => {
    const options = { expression, target: { context }, awaitPromise: false };
    return (await ask('script.evaluate', options)).result?.value;
  };
  return {
    complaints,
    read,
    /**
     * Waits until the element is visible and not covered by the loading screen, then clicks it.
     * `depth` is the vertical position of the click: 0 = upper edge, 1 = lower edge.
     */
    async click(selector: string, depth = 0.5): Promise<void> {
      const findPoint = `(() => {
        const box = document.querySelector('${selector}')?.getBoundingClientRect();
        const spot = box && [box.x + box.width / 2, box.y + box.height * ${depth}].map(Math.round);
        return spot && !document.elementFromPoint(...spot)?.closest('#vqFx') && spot.join();
      })()`;
      await expect.poll(() => read(findPoint)).toMatch(/,/);
      const [x, y] = (await read(findPoint)).split(',').map(Number);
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
