import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { SLOT_THEMES } from '../../logic/index.ts';
import { openPage } from './browser.ts';
import { seeded } from './chance.ts';
import { openPortal } from './portal.ts';
import { aim, steered } from './reels.ts';

// Slot machines whose next draws the test decides.

interface State {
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

/** Waits until the player can act again. */
export const settled = (page: Page, phase = 'idle') =>
  expect.poll(async () => (await state(page)).phase, { timeout: 30_000 }).toBe(phase);

/**
 * The next answer to this call is lost on its way, also when the page asks for it once more: the
 * game has been played all the same.
 */
export const loseAnswer = (page: Page, call: string): Promise<unknown> =>
  page.route(
    call,
    async route => {
      await route.fetch();
      await route.abort();
    },
    { times: 2 },
  );

/** Waits for the machine; its reels then turn only briefly. */
export async function ready(page: Page): Promise<void> {
  await page.locator('#btnStart:enabled, #modal:visible').first().waitFor();
  await page.evaluate(() => {
    const { config } = (globalThis as never as { VeskGame: { config?: object } }).VeskGame;
    Object.assign(config ?? {}, { reelStopFirst: 60, reelStopGap: 130 });
  });
}

/** A portal on which the reels stop as the test wants. */
export async function openSlots() {
  const chance = steered(seeded(4));
  const portal = await openPortal({ rnd: chance.rnd });
  return {
    chance,
    close: portal.close,
    async open(id: string, options = {}) {
      const address = `${portal.url}/games/${id}/index.html`;
      const player = await openPage(address, { ...options });
      await ready(player.page);
      return player;
    },
    /** Changes the portal's settings. */
    set: (settings: object) =>
      fetch(`${portal.url}/door/settings`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(settings),
      }),
    /** Spins dacii to the picture; `phase` is where the game then waits. */
    async spin(page: Page, picture: string, phase?: string): Promise<void> {
      chance.next(...aim(SLOT_THEMES.dacii, picture));
      await page.click('#btnStart');
      await settled(page, phase);
    },
  };
}

export const LOSS =
  'lup draco sica draco lup\nsica tezaur cupa lup draco\ncupa bratari lup sica cupa';
/** 18 times the bet. */
export const WOLVES =
  'cupa sica draco sica cupa\nlup lup lup cupa draco\nsica draco sica cupa sica';
/** A great win. */
export const KINGS =
  'decebal decebal decebal decebal lup\nlup sica cupa lup sica\nsica draco sica cupa sica';
/** Free spins, and twice the whole stake. */
export const SUNS = 'soare cupa lup sica draco\nlup soare sica cupa lup\nsica draco cupa lup soare';
