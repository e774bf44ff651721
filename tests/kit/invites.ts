import type { Page } from 'playwright-core';
import { REACTION_MS } from '../../site/base/noticed.ts';

/**
 * Accepts the invitation that is about to appear. Its buttons ignore presses for a moment after it
 * has appeared, and after a notice above it has gone.
 */
export async function acceptInvite(page: Page): Promise<void> {
  const button = page.getByRole('button', { name: 'VIN!' });
  await button.waitFor();
  await page.locator('.notice').nth(1).waitFor({ state: 'detached' });
  await page.waitForTimeout(REACTION_MS);
  await button.click();
}
