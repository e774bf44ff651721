import type { Page } from 'playwright-core';
import { DOUBLE_CLICK_MS, NOTICE_MS } from '../../site/base/noticed.ts';

/**
 * Waits until a player can have noticed that a control has appeared, changed or moved, and until the
 * next press isn't part of a double click any more. Pages ignore earlier presses.
 */
export const noticeChange = (page: Page): Promise<void> =>
  page.waitForTimeout(Math.max(NOTICE_MS, DOUBLE_CLICK_MS) + 100);
