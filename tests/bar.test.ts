import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';
import { barStands, LOBBY, register, SLOT, TABLE, visit } from './kit/visit.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/** What stands in the top bar: where, how large its text shows, and whether a press reaches it. */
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
        text: Math.min(
          99,
          ...texts.map(t => Number.parseFloat(getComputedStyle(t).fontSize) * scale),
        ),
      };
    });
  });

test.each([
  [1920, 1080],
  [1366, 768],
  [844, 390],
  [390, 844],
])(
  'the bar stands right at %i×%i for guests and registered players',
  async (width, height) => {
    const player = await visit(portal.url + SLOT, { width, height });
    const { page } = player;
    for (const who of ['guest', 'member']) {
      if (who === 'member') await register(player, `Maximilian${width}`);
      // Upright, a game asks to turn the phone first.
      for (const path of height > width ? [LOBBY] : [SLOT, TABLE, LOBBY]) {
        await page.goto(portal.url + path);
        await barStands(page);
        await page.waitForTimeout(1200); // the bar follows pages that build themselves late
        const parts = await readBar(page);
        const at = (what: string) => `${what} on ${path} for a ${who}`;
        expect(parts.length, at('parts')).toBeGreaterThan(4);
        for (const part of parts) {
          expect(part.left, at(part.name)).toBeGreaterThanOrEqual(0);
          expect(part.right, at(part.name)).toBeLessThanOrEqual(width);
          expect(part.text, at(`text of ${part.name}`)).toBeGreaterThan(7.5);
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
    }
    await player.close();
  },
  240_000,
);
