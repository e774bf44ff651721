/*
 * Opens the page of each theme in `SLOT_THEMES` and presses START without queued draws. A credit
 * that changes shows that the spin went through. A theme added there is tested without a change
 * here.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { SLOT_THEMES } from '../logic/index.ts';
import { closeBrowser } from './kit/browser.ts';
import { openSlots, state } from './kit/slots.ts';

let slots: Awaited<ReturnType<typeof openSlots>>;
beforeAll(async () => {
  slots = await openSlots();
});
afterAll(async () => {
  await closeBrowser();
  await slots.close();
});

test.each(Object.keys(SLOT_THEMES))('%s opens and plays', async id => {
  const { page, close } = await slots.open(id);
  const { credit } = await state(page);
  await page.click('#btnStart');
  await expect.poll(async () => (await state(page)).credit).not.toBe(credit);
  await close();
});
