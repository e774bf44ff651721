import { readFileSync } from 'node:fs';
import type { Page } from '../markup/page.ts';
import { isCopiedPerPage, stylesOf } from './styles.ts';

// Different kinds of pages use the same id for different elements. A style sheet for all pages must
// therefore not begin a selector with an id alone, but with its container or a class.

/**
 * Returns the ids with which selectors of a style sheet begin. Leaves out ids that are combined
 * with a class or attribute, such as "#ad.banner".
 */
export function bareIds(css: string): string[] {
  const heads = css.replace(/\/\*.*?\*\//gs, '').match(/[^{};]+(?=\{)/g) ?? [];
  const selectors = heads.flatMap(head => head.split(/,(?![^(]*\))/));
  const first = /^\s*(?::is\([^)]*\)|#[\w-]+)(?![\w.[-])/;
  return selectors.flatMap(selector => first.exec(selector)?.[0].match(/(?<=#)[\w-]+/g) ?? []);
}

export function checkBareIds(pages: Page[]): void {
  const markup = pages.map(({ body, behind = '' }) => body + behind).join('');
  const ofPages = new Set(markup.match(/(?<= id=")[^"]+/g));
  const shared = new Set(pages.flatMap(stylesOf).filter(sheet => !isCopiedPerPage(sheet)));
  for (const sheet of shared)
    for (const id of bareIds(readFileSync(sheet, 'utf8')))
      if (ofPages.has(id))
        throw new Error(
          `${sheet} styles #${id} on every page that has one. Say where it stands, as in ":where(#stage) > #${id}", or name a class.`,
        );
}
