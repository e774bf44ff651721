import type { Page } from 'playwright-core';

/** Touches controls with several fingers at the same time, which Playwright itself can't. */
export async function fingers(page: Page) {
  const device = await page.context().newCDPSession(page);
  const touching = new Map<number, { id: number; x: number; y: number }>();
  return {
    /** Puts a finger on the middle of a control. */
    async press(id: number, control: string): Promise<void> {
      const { x, y, width, height } = (await page.locator(control).boundingBox())!;
      touching.set(id, { id, x: x + width / 2, y: y + height / 2 });
      const touchPoints = [...touching.values()];
      await device.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    },
    async lift(id: number): Promise<void> {
      const touchPoints = [touching.get(id)!];
      touching.delete(id);
      await device.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints });
    },
  };
}
