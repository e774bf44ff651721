import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { findChromium } from './chromium.ts';

// Opens pages as a player would, and fails on anything the browser complains about.

let running: Promise<Browser> | undefined;

const browser = (): Promise<Browser> => {
  running ??= chromium.launch({
    executablePath: findChromium(),
    args: [
      '--autoplay-policy=no-user-gesture-required',
      '--disable-background-networking',
      // A played host site stands on the internet and holds pages of this machine.
      '--disable-features=LocalNetworkAccessChecks',
    ],
  });
  return running;
};

export const closeBrowser = async (): Promise<void> => {
  await (await running)?.close();
  running = undefined;
};

interface Options {
  /** The game server cannot be reached: the page plays in demo mode. */
  demo?: boolean;
  width?: number;
  height?: number;
  /** Further pages of the same player open in the same context. */
  context?: BrowserContext;
  /** What the page may complain about in this test. */
  allow?: RegExp;
  /** With the worker that shows notices and the offline page. */
  worker?: boolean;
  /** With all its motion, which costs most of a page's time here. */
  lively?: boolean;
}

export interface Player {
  page: Page;
  context: BrowserContext;
  /** What the browser complained about so far. */
  complaints: string[];
  /** Closes the player's browser; fails when there were complaints. */
  close(): Promise<void>;
}

const DEMO = /\/(api|socket\.io)\//;

/** Takes from a page what iPhones with iOS 16 lack, and what no type check therefore forbids. */
function forgetNewFunctions(): void {
  const missing: [object, ...string[]][] = [
    [URL, 'canParse', 'parse'],
    [AbortSignal, 'any'],
    [Element.prototype, 'checkVisibility', 'requestFullscreen'],
    [HTMLElement.prototype, 'showPopover', 'hidePopover', 'togglePopover'],
    [Document.prototype, 'startViewTransition'],
    [window, 'requestIdleCallback'],
  ];
  for (const [owner, ...names] of missing)
    for (const name of names) Reflect.deleteProperty(owner, name);
}

export async function newContext({
  demo,
  width = 1280,
  height = 720,
  lively,
  worker,
}: Options = {}) {
  const context = await (await browser()).newContext({
    viewport: { width, height },
    hasTouch: width < 1000,
    locale: 'ro-RO',
    serviceWorkers: worker ? 'allow' : 'block',
    reducedMotion: lively ? 'no-preference' : 'reduce',
  });
  await context.addInitScript(forgetNewFunctions);
  if (demo) await context.route(DEMO, route => route.abort());
  return context;
}

/** Opens an address as a new player, remotely or in demo mode. */
export async function openPage(address: string, options: Options = {}): Promise<Player> {
  const context = options.context ?? (await newContext(options));
  const page = await context.newPage();
  const complaints: string[] = [];
  let leaving = false;
  const complain = (text: string) => {
    if (leaving) return;
    const expected = options.allow?.test(text) || (options.demo && /ERR_FAILED/.test(text));
    if (!expected) complaints.push(text);
  };
  page.on('pageerror', error => complain(error.stack ?? error.message));
  page.on('console', message => {
    if (message.type() === 'error') complain(`${message.text()} ${message.location().url}`);
  });
  await page.goto(address);
  return {
    page,
    context,
    complaints,
    async close() {
      // Played answers that are still on their way find nobody; that is no fault.
      leaving = true;
      await context.unrouteAll({ behavior: 'ignoreErrors' });
      await context.close();
      if (complaints.length) throw new Error(`The browser complained:\n${complaints.join('\n')}`);
    },
  };
}
