import type { Locator, Page } from 'playwright-core';

/**
 * Longest time between two events while fingers touch the screen. The browser is told these times,
 * because on a busy machine a tap would otherwise last too long to count as one.
 */
const STEP_MS = 50;

/** Touches controls with several fingers at the same time, which Playwright itself can't. */
export async function fingers(page: Page) {
  const device = await page.context().newCDPSession(page);
  const touching = new Map<number, { id: number; x: number; y: number }>();
  let time = 0;
  const next = (): { timestamp: number } => {
    time = touching.size > 0 ? Math.min(Date.now(), time + STEP_MS) : Date.now();
    return { timestamp: time / 1000 };
  };
  return {
    /** Puts a finger on the middle of a control. */
    async press(id: number, control: string | Locator): Promise<void> {
      const element = typeof control === 'string' ? page.locator(control) : control;
      const { x, y, width, height } = (await element.boundingBox())!;
      const at = next();
      touching.set(id, { id, x: x + width / 2, y: y + height / 2 });
      const touchPoints = [...touching.values()];
      await device.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, ...at });
    },
    async lift(id: number): Promise<void> {
      const touchPoints = [touching.get(id)!];
      const at = next();
      touching.delete(id);
      await device.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints, ...at });
    },
  };
}
