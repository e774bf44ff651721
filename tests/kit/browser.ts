import { isDeepStrictEqual } from 'node:util';
import {
  type Browser,
  type BrowserContext,
  chromium,
  type Locator,
  type Page,
} from 'playwright-core';
import { expect } from 'vitest';
import { findChromium } from './chromium.ts';
import { HANGS_MS } from './limits.ts';

// Opens pages as a player would. A test fails if the browser logs an unexpected error.

let running: Promise<Browser> | undefined;

const browser = (): Promise<Browser> => {
  running ??= chromium.launch({
    executablePath: findChromium(),
    args: [
      '--autoplay-policy=no-user-gesture-required',
      '--disable-background-networking',
      // The simulated host site has a public address and embeds pages of this machine, which
      // Chromium would otherwise block.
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
  /** Blocks the game server, so that the page runs in demo mode. */
  demo?: boolean;
  width?: number;
  height?: number;
  /** The context of an earlier page, to open another page of the same player. */
  context?: BrowserContext;
  /** Errors that the browser may log in this test. */
  allow?: RegExp;
  /** Enables the service worker, which shows notifications and the offline page. */
  worker?: boolean;
  /**
   * Presses again without moving the pointer, so that the page can take the press for a double
   * click.
   */
  impatient?: boolean;
  /** Enables animations. They are off by default, because they make tests slow. */
  animated?: boolean;
}

export interface Player {
  page: Page;
  context: BrowserContext;
  /** Unexpected errors that the browser has logged so far. */
  errors: string[];
  /** Closes the player's pages. Throws if the browser has logged an unexpected error. */
  close(): Promise<void>;
}

const DEMO = /\/(api|socket\.io)\//;

/**
 * Registering ends the guest's session, so requests that are under way are refused. If a session ends
 * unexpectedly, a message covers the page, and the test fails anyway.
 */
const SESSION_ENDED = /status of 401/;

/**
 * Removes functions that iPhones with iOS 16 don't have. The type check doesn't catch their use.
 */
function removeNewFunctions(): void {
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

/**
 * Playwright presses the next button much faster than people. If it has appeared where the last
 * press was, the page takes the press for a double click and ignores it. So each press begins with
 * a movement from elsewhere, as when a person moves the pointer to the next button.
 */
function movePointerBeforePress(): void {
  addEventListener(
    'pointerdown',
    () => dispatchEvent(new PointerEvent('pointermove', { clientX: -99, clientY: -99 })),
    { capture: true },
  );
}

export async function newContext({
  demo,
  width = 1280,
  height = 720,
  animated: lively,
  worker,
  impatient,
}: Options = {}) {
  const context = await (await browser()).newContext({
    viewport: { width, height },
    hasTouch: width < 1000,
    locale: 'ro-RO',
    serviceWorkers: worker ? 'allow' : 'block',
    reducedMotion: lively ? 'no-preference' : 'reduce',
  });
  context.setDefaultTimeout(HANGS_MS);
  await context.addInitScript(removeNewFunctions);
  if (!impatient) await context.addInitScript(movePointerBeforePress);
  if (demo) await context.route(DEMO, route => route.abort());
  return context;
}

/** Opens a page as a new player, or as the player of the given `context`. */
export async function openPage(address: string, options: Options = {}): Promise<Player> {
  const context = options.context ?? (await newContext(options));
  const page = await context.newPage();
  const complaints: string[] = [];
  let leaving = false;
  const complain = (text: string) => {
    if (leaving) return;
    const expected =
      SESSION_ENDED.test(text) ||
      options.allow?.test(text) ||
      (options.demo && /ERR_FAILED/.test(text));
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
    errors: complaints,
    async close() {
      // Simulated replies that are still pending fail from here on, which is not an error of the
      // page.
      leaving = true;
      await context.unrouteAll({ behavior: 'ignoreErrors' });
      await context.close();
      if (complaints.length) throw new Error(`The browser complained:\n${complaints.join('\n')}`);
    },
  };
}

type Box = NonNullable<Awaited<ReturnType<Locator['boundingBox']>>>;

/**
 * Returns the position of an element once it is visible and no longer moves. The page may draw the
 * element again at any time, so it can be missing even after it was visible.
 */
export async function placeOf(element: Locator): Promise<Box> {
  let box: Box | null = null;
  const isSteady = async () => {
    const before = box;
    box = await element.boundingBox();
    return box !== null && isDeepStrictEqual(box, before);
  };
  await expect.poll(isSteady).toBe(true);
  return box!;
}

/**
 * Waits until an element appears, and returns its position at that moment. Must be called before the
 * action that shows the element, because a slow test would miss one that soon disappears.
 */
export async function placeOnAppearance(page: Page, selector: string): Promise<Box> {
  const place = await page.waitForFunction(wanted => {
    const { x, y, width, height } = document.querySelector(wanted)?.getBoundingClientRect() ?? {};
    return height ? ({ x, y, width, height } as Box) : undefined;
  }, selector);
  return (await place.jsonValue())!;
}
