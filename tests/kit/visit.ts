import type { Page } from 'playwright-core';
import type { VeskProfile as Profile } from '../../site/player/profile.ts';
import { newContext, openPage, type Player } from './browser.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

export const SLOT = '/games/dacii/index.html';
export const TABLE = '/games/sah/index.html';
export const LOBBY = '/index.html';

/** Waits until the page is visible and has its top bar. */
export const waitForTopBar = (page: Page) =>
  page.waitForFunction(
    () =>
      document.querySelector('#vqHud, .hudTop #btnSocial') &&
      !document.getElementById('vqFx')?.classList.contains('on'),
  );

/** Opens a page as a returning player, without loading screen and age question. */
export async function visit(address: string, options: Parameters<typeof openPage>[1] = {}) {
  const context = options.context ?? (await newContext(options));
  await context.addInitScript(() => {
    sessionStorage.setItem('vq_loaded', '1');
    localStorage.setItem('veskora_prefs_v1', JSON.stringify({ ageOk: true, sound: false }));
  });
  const player = await openPage(address, { ...options, context });
  await waitForTopBar(player.page);
  return player;
}

export async function register({ page }: Player, name: string): Promise<number> {
  const id = await page.evaluate(async who => {
    await VeskProfile.ready();
    await VeskProfile.auth.register(`${who}@example.org`, 'secret-1', who);
    return VeskProfile.user()!.id;
  }, name);
  await page.reload();
  await waitForTopBar(page);
  return id;
}
