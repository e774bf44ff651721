import { resolve } from 'node:path';
import type { Page } from '../markup/page.ts';
import { isCopiedPerPage, stylesOf } from './styles.ts';

const CURTAIN = `
<div id="vqFx" class="on" aria-hidden="true">
  <div class="fxIn"><i class="ring"></i><i class="ring r2"></i><img src="/assets/menu/logo.webp" alt=""></div>
</div>`;

/** Fonts that every page shows; without preloading, the layout would shift when they arrive. */
const FONTS = ['barlow-condensed-600', 'barlow-condensed-700', 'barlow-condensed-800', 'cinzel-900']
  .map(
    name =>
      `<link rel="preload" as="font" type="font/woff2" crossorigin href="/site/base/fonts/${name}.woff2">`,
  )
  .join('\n');

/** A hint for phones held upright, because games are designed for a wide screen. */
const ROTATE_HINT = '<p id="rotate">Rotește telefonul pentru ecran complet</p>\n';

const INSTALLABLE = `<link rel="icon" href="/assets/icon-192.png" sizes="192x192">
<link rel="manifest" href="/manifest.json">
`;

/**
 * Serializes a value for an inline script. "<" is escaped, because "</script>" would end the
 * script.
 */
const json = (value: unknown): string => JSON.stringify(value).replaceAll('<', '\\u003c');

/**
 * Returns the links to a page's style sheets. Sheets that only some pages share are copied for each
 * page, so that the build merges them into one file per page. In development, `data-vite-dev-id`
 * tells the modules that a sheet is already loaded.
 */
const styles = (page: Page, developing: boolean): string =>
  stylesOf(page)
    .map(sheet => {
      const copy =
        !developing && isCopiedPerPage(sheet) ? `?of=${page.file.replace(/\W/g, '-')}` : '';
      const mark = developing ? ` data-vite-dev-id="${resolve(sheet)}"` : '';
      return `<link rel="stylesheet"${mark} href="/${sheet}${copy}">`;
    })
    .join('\n');

/** Returns a page's HTML document; `first` is the script that runs before the first paint. */
export function pageDocument(page: Page, first: string, developing: boolean): string {
  const { file, title, body, stage, upright, switches = {} } = page;
  const sizes = [stage && ` data-stage="${stage}"`, upright && ` data-upright="${upright}"`];
  const wide = stage && stage[0] > stage[1];
  const routing = page.routing ? ' data-routing' : '';
  const account = page.scripts.includes('site/player/profile.ts') ? ' data-account' : '';
  const bar = page.scripts.includes('site/shell/bar.ts') ? ' data-bar' : '';
  // Games disable pinch zoom, because they are played with both hands; text pages allow it.
  const scalable = page.curtain ? ',user-scalable=no' : '';
  const marks = Object.entries(switches).map(([name, value]) => `${name}=${json(value)};`);
  return `<!doctype html>
<html lang="ro"${sizes.filter(Boolean).join('')}${routing}${account}${bar}>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1,viewport-fit=cover${scalable}">
<meta name="theme-color" content="#0e0918">
${page.unlisted ? '<meta name="robots" content="noindex">\n' : ''}${page.description ? `<meta name="description" content="${page.description}">\n` : ''}<title>${title}</title>
<script>${marks.join('')}${first}</script>
<link rel="icon" href="/favicon.ico" sizes="48x48">
<link rel="apple-touch-icon" href="/apple-touch-icon.png">
${page.installable ? INSTALLABLE : ''}${stage ? FONTS : ''}
${styles(page, developing)}
</head>
<body>${page.curtain ? CURTAIN : ''}
${page.behind ?? ''}${wide && !upright ? ROTATE_HINT : ''}${stage ? `<main id="stage" aria-label="${page.label ?? title}">${body}</main>` : body}
<script type="module" src="/@page/${file.replace('.html', '.js')}"></script>
</body>
</html>`;
}
