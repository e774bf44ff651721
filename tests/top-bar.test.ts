import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser } from './kit/browser.ts';
import { eventually } from './kit/eventually.ts';
import { openPortal } from './kit/portal.ts';
import { LOBBY, register, SLOT, TABLE, visit } from './kit/visit.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/**
 * Returns the position and text size of each part of the top bar, and whether a click reaches it.
 */
const readBar = (page: Page) =>
  page.evaluate(() => {
    const parts =
      '#btnHome, #btnAccount, #btnInfo, #vqTopProf, #stage > .level, #stage > .credit, ' +
      '.topbar > .credit, .topbar > .name, .hudTop > .credit, #btnProfile, #btnSocial, ' +
      '#btnSound, #btnGear, #btnSettings, #btnWa';
    const shown = [...document.querySelectorAll<HTMLElement>(parts)].filter(
      each => each.getClientRects().length > 0,
    );
    return shown.map(each => {
      const box = each.getBoundingClientRect();
      const scale = box.width / each.offsetWidth;
      const texts = [...each.querySelectorAll<HTMLElement>('*')].filter(
        inner =>
          inner.childElementCount === 0 &&
          inner.textContent?.trim() &&
          inner.getClientRects().length > 0,
      );
      const hit = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2);
      return {
        name: each.id || each.className,
        left: box.left,
        right: box.right,
        top: box.top,
        bottom: box.bottom,
        isButton: each.matches('button'),
        hit: each.contains(hit),
        cut: texts.filter(t => t.scrollWidth > t.clientWidth + 1).map(t => t.textContent),
        text: Math.min(
          99,
          ...texts.map(t => Number.parseFloat(getComputedStyle(t).fontSize) * scale),
        ),
      };
    });
  });

const SIZES = [
  [1920, 1080],
  [1366, 768],
  [844, 390],
  [390, 844],
];

async function checkBar(page: Page, where: string): Promise<void> {
  const { width, height } = page.viewportSize()!;
  const parts = await readBar(page);
  const at = (what: string) => `${what} at ${width}×${height} ${where}`;
  expect(parts.length, at('parts')).toBeGreaterThan(4);
  for (const part of parts) {
    expect(part.left, at(part.name)).toBeGreaterThanOrEqual(0);
    expect(part.right, at(part.name)).toBeLessThanOrEqual(width);
    expect(part.text, at(`text of ${part.name}`)).toBeGreaterThan(7.5);
    expect(part.cut, at(`text of ${part.name}`)).toEqual([]);
    if (part.isButton) {
      expect(part.hit, at(`press on ${part.name}`)).toBe(true);
      expect(part.bottom - part.top, at(`height of ${part.name}`)).toBeGreaterThan(24);
    }
    const over = parts.filter(
      other =>
        other !== part &&
        other.left < part.right - 1 &&
        part.left < other.right - 1 &&
        other.top < part.bottom - 1 &&
        part.top < other.bottom - 1,
    );
    expect(
      over.map(other => other.name),
      at(`over ${part.name}`),
    ).toEqual([]);
  }
}

test.concurrent.each([SLOT, TABLE, LOBBY])(
  'top bar of %s: all parts are readable and clickable at every size, for guests and registered players',
  async path => {
    const player = await visit(portal.url + path);
    const { page } = player;
    for (const who of ['guest', 'member']) {
      if (who === 'member') await register(player, `Maximilian${path.length}`.padEnd(16, 'm'));
      await page.waitForTimeout(1200); // pages may add parts of the bar late
      for (const [width, height] of SIZES) {
        // In portrait format, games only ask the player to turn the phone.
        if (height > width && path !== LOBBY) continue;
        await page.setViewportSize({ width, height });
        await page.waitForTimeout(400);
        // A busy machine may need longer to lay out the page again.
        await eventually(() => checkBar(page, `for a ${who}`));
      }
    }
    await player.close();
  },
);
