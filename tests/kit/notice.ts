import type { Page } from 'playwright-core';
import { REACTION_MS } from '../../site/base/noticed.ts';

/**
 * Waits as long as a quick player needs to notice that a control has appeared or changed. Pages
 * ignore earlier presses.
 */
export const noticeChange = (page: Page): Promise<void> => page.waitForTimeout(REACTION_MS + 100);
