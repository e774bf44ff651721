import type { Page } from 'playwright-core';
import { noticeChange } from './notice.ts';

/**
 * Accepts the invitation that is about to appear. Its buttons ignore presses for a moment after it
 * has appeared, and after a notice above it has gone.
 */
export async function acceptInvite(page: Page): Promise<void> {
  const button = page.getByRole('button', { name: 'VIN!' });
  await button.waitFor();
  await page.locator('.notice').nth(1).waitFor({ state: 'detached' });
  await noticeChange(page);
  await button.click();
}
