import type { Page } from 'playwright-core';
import { afterAll, expect, test } from 'vitest';
import { SLOT_THEMES } from '../logic/index.ts';
import { pages } from '../site/pages/list.ts';
import { COMMON } from '../site/texts/dictionary.ts';
import { compile, type Dictionary } from '../site/texts/lookup.ts';
import { closeBrowser, newContext, openPage } from './kit/browser.ts';
import { seeded } from './kit/chance.ts';
import { openPortal } from './kit/portal.ts';
import { state, waitUntilReady } from './kit/slots.ts';

afterAll(closeBrowser);

const dictionaries = import.meta.glob<Dictionary>('../site/**/texts.json', {
  eager: true,
  import: 'default',
});

// Returns a dictionary of all English texts that the translation can produce, to recognise them on
// the pages.
const english = (): ReturnType<typeof compile> => {
  const written: Dictionary = {};
  for (const dictionary of [COMMON, ...Object.values(dictionaries)])
    for (const [text] of Object.values(dictionary)) written[text] = ['✓'];
  return compile(written, 0);
};

interface FoundText {
  text: string;
  /** HTML around the text, because sentences with markup are translated as a whole. */
  within: string[];
}

/** Returns every text of the page that should be translated. Runs in the browser. */
function collect(): FoundText[] {
  const silent = 'script, style, textarea, noscript, [data-noi18n], [data-noi18n] *';
  const found: FoundText[] = [];
  for (const element of document.body.querySelectorAll('*')) {
    if (element.matches(silent)) continue;
    for (const name of ['aria-label', 'title', 'placeholder', 'alt'])
      found.push({ text: element.getAttribute(name) ?? '', within: [] });
    const around = [element, element.parentElement!].map(each => each.innerHTML);
    for (const node of element.childNodes)
      if (node instanceof Text) found.push({ text: node.data, within: around });
  }
  return [{ text: document.title, within: [] }, ...found];
}

const slots = new Set(Object.keys(SLOT_THEMES).map(id => `games/${id}/index.html`));
const translated = pages.filter(page => page.scripts.includes('site/shell/frame/translation.ts'));
const finished = translated.filter(page => !page.scripts.includes('site/pages/soon.css'));

/** Checks that a slot machine works: a spin has to change the credit. */
async function checkSlot(page: Page): Promise<void> {
  await waitUntilReady(page);
  const { credit } = await state(page);
  await page.click('#btnStart');
  await expect.poll(async () => (await state(page)).credit).not.toBe(credit);
}

test('every page opens in English without Romanian texts or errors, and slot machines can be played', async () => {
  const portal = await openPortal({ rnd: seeded(4) });
  const context = await newContext();
  await context.addInitScript(() => {
    localStorage.veskora_lang = 'en';
    localStorage.veskora_prefs_v1 = '{"ageOk":true,"lang":"en"}';
    sessionStorage.vq_loaded = '1';
  });
  const known = english();
  const isEnglish = ({ text, within }: FoundText) =>
    !/[A-Za-z\u00c0-\u017e]{2}/.test(text) ||
    known.text(text) !== text ||
    within.some(markup => known.markup(markup) !== undefined);

  /** Texts that aren't translated, each with the first page that shows it. */
  const left: Record<string, string> = {};
  const complaints: string[] = [];
  const waiting = [...finished];
  const visit = async () => {
    for (let next = waiting.pop(); next; next = waiting.pop()) {
      const player = await openPage(`${portal.url}/${next.file}`, { context });
      const { page } = player;
      if (next.curtain) await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });
      // Checks the texts several times, because the dictionary may load late, and pages may write
      // some texts even later.
      let foreign: FoundText[] = [];
      for (let tries = 0; tries < 20 && (tries < 1 || foreign.length > 0); tries++) {
        await page.waitForTimeout(500);
        foreign = (await page.evaluate(collect)).filter(piece => !isEnglish(piece));
      }
      for (const { text } of foreign) left[text.trim()] ??= next.file;
      if (slots.has(next.file)) await checkSlot(page);
      complaints.push(...player.errors.map(text => `${next.file}: ${text}`));
      await page.close();
    }
  };
  await Promise.all([visit(), visit(), visit()]);
  await context.close();
  await portal.close();
  expect(left).toEqual({});
  expect(complaints).toEqual([]);
});
