import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import { drawing } from '../../site/base/icons.ts';
import { colours, type Tint } from '../../site/lobby/colours.ts';

// Some lobby cards are a single picture that includes badge, title and button. A browser renders
// them with the lobby's own styles, so that they look like the other cards.

const TOP = join(import.meta.dirname, '../..');
const CHROMIUM = ['/usr/bin/chromium', '/usr/bin/google-chrome'].find(existsSync);
const at = (path: string) => pathToFileURL(join(TOP, path)).href;

const page = (id: string, title: string, tint: Tint): string => `<!doctype html><html lang="ro">
<link rel="stylesheet" href="${at('site/base/look.css')}">
<link rel="stylesheet" href="${at('site/lobby/card.css')}">
<style>
  body { background: none }
  .card { border-radius: 0 !important; box-shadow: none !important }
  .card::before { content: none !important }
  .scene { border-radius: 0 !important }
</style>
<div class="card game open" style="${colours(tint)}">
  <img class="scene upper" src="${at(`public/assets/menu/char_${id}.webp`)}" alt="">
  <span class="name">${title}</span>
  <span class="button go">JOACĂ</span>
  <span class="mark">NOU</span>
  <span class="tags"><span>${drawing('users-round')}MULTIPLAYER</span></span>
</div>`;

export async function wholeCard(
  id: string,
  title: string,
  tint: Tint,
  file: string,
): Promise<void> {
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  try {
    const tab = await browser.newPage({ viewport: { width: 560, height: 940 } });
    // The browser lets a page load local files only if its own address is a local file, so the tab
    // opens one first.
    await tab.goto(at('site/base/look.css'));
    await tab.setContent(page(id, title, tint), { waitUntil: 'networkidle' });
    await tab.evaluate(() => document.fonts.ready);
    const picture = await tab.screenshot();
    await sharp(picture).webp({ quality: 72, effort: 6 }).toFile(file);
  } finally {
    await browser.close();
  }
}
