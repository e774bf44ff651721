import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { SLOT_THEMES } from '../../logic/index.ts';
import { openPage } from './browser.ts';
import { seeded } from './chance.ts';
import { noticeChange } from './notice.ts';
import { openPortal } from './portal.ts';
import { drawsFor, steerable } from './reels.ts';

// Slot machines whose results the test chooses.

export interface State {
  credit: number;
  phase: string;
  win: number;
  freeSpins: number;
}

export const state = (page: Page): Promise<State> =>
  page.evaluate(() =>
    (globalThis as never as { VeskGame: { getState(): State } }).VeskGame.getState(),
  );

export const number = async (page: Page, id: string) =>
  Number((await page.locator(`#${id}`).textContent())?.replaceAll('.', ''));

/** Waits until the game has reached a phase, by default the one in which the player can spin. */
export const waitForPhase = (page: Page, phase = 'idle') =>
  expect.poll(async () => (await state(page)).phase).toBe(phase);

/** Presses START when the player can have noticed what it does now; earlier presses are ignored. */
export async function pressStart(page: Page): Promise<void> {
  await noticeChange(page);
  await page.click('#btnStart');
}

/** Taps on the celebration of a big win until it ends. It can also end by itself meanwhile. */
export const endCelebration = (page: Page) =>
  expect
    .poll(async () => {
      await page.dispatchEvent('#bigwin', 'click');
      return page.isVisible('#bigwin');
    })
    .toBe(false);

/** Waits until the machine is ready, and shortens the spinning of its reels. */
export async function waitUntilReady(page: Page): Promise<void> {
  await page.locator('#btnStart:enabled, #modal:visible').first().waitFor();
  await page.evaluate(() => {
    const { config } = (globalThis as never as { VeskGame: { config?: object } }).VeskGame;
    Object.assign(config ?? {}, { reelStopFirst: 60, reelStopGap: 130 });
  });
}

/** Starts a portal with slot machines whose results the test chooses. */
export async function openSlots() {
  const chance = steerable(seeded(4));
  const portal = await openPortal({ rnd: chance.rnd });
  return {
    chance,
    close: portal.close,
    async open(id: string, options = {}) {
      const address = `${portal.url}/games/${id}/index.html`;
      const player = await openPage(address, { ...options });
      await waitUntilReady(player.page);
      return player;
    },
    /** Changes the portal's settings. */
    set: (settings: object) =>
      fetch(`${portal.url}/door/settings`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(settings),
      }),
    /** Spins the game `dacii` with the given result and waits until it reaches `phase`. */
    async spin(page: Page, picture: string, phase?: string): Promise<void> {
      chance.next(...drawsFor(SLOT_THEMES.dacii, picture));
      await pressStart(page);
      await waitForPhase(page, phase);
    },
  };
}

export const LOSS =
  'lup draco sica draco lup\nsica tezaur cupa lup draco\ncupa bratari lup sica cupa';
/** Pays 18 times the bet. */
export const WOLVES =
  'cupa sica draco sica cupa\nlup lup lup cupa draco\nsica draco sica cupa sica';
/** A win that is large enough for the celebration. */
export const KINGS =
  'decebal decebal decebal decebal lup\nlup sica cupa lup sica\nsica draco sica cupa sica';
/** Starts free spins and pays twice the total stake. */
export const SUNS = 'soare cupa lup sica draco\nlup soare sica cupa lup\nsica draco cupa lup soare';
