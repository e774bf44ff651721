import { existsSync, readFileSync } from 'node:fs';
import { dirname } from 'node:path/posix';
import type { Page } from '../markup/page.ts';

// Returns the file that contains a published name of logic/index.ts, so that a page loads only the
// rules that it needs.
function rulesFile(name: string): string {
  const index = readFileSync('logic/index.ts', 'utf8');
  for (const [, names, file] of index.matchAll(/export \{([^}]+)\} from '\.\/([^']+)'/g))
    if (names.split(',').some(each => each.trim() === name)) return `/logic/${file}`;
  throw new Error(`logic/index.ts does not publish "${name}"`);
}

/** Opens the curtain (the overlay over a loading page) after all modules of the page have run. */
const OPEN_CURTAIN = `import { riseWhenReady } from '/site/shell/frame/curtain.ts';\nvoid riseWhenReady();`;

/**
 * Returns the module that starts a page: it imports the page's scripts and rules in their order.
 */
export function pageEntry({ file, scripts, curtain }: Page): string {
  const page = file.replace('.html', '');
  const texts = `/@texts/${page}.js`;
  const imports = [texts, ...scripts].map(script => {
    if (script.startsWith('/')) return `import '${script}';`;
    return `import '/${script.includes('/') ? script : `@rules/${page}/${script}.js`}';`;
  });
  return [...imports, curtain && OPEN_CURTAIN].filter(Boolean).join('\n');
}

/**
 * Returns a module that publishes one name of the rules globally. Each name needs its own module,
 * because all imports of a module run before its other statements.
 */
export const rulesModule = (name: string): string =>
  `import { ${name} } from '${rulesFile(name)}';\nglobalThis.${name} = ${name};`;

/**
 * Returns a module that loads the page's translations, for players who don't read Romanian. The
 * page's own folder may have no translations; any other listed folder must have some.
 */
export function textsModule({ file, texts = [] }: Page): string {
  const hasTexts = (folder: string): boolean => {
    if (existsSync(`${folder}/texts.json`)) return true;
    if (folder === `site/${dirname(file)}`) return false;
    throw new Error(`${file} names the texts of ${folder}, which has none`);
  };
  const loads = texts
    .filter(hasTexts)
    .map(folder => `import('/${folder}/texts.json').then(file => file.default)`);
  return `globalThis.VESK_TEXTS = () => Promise.all([${loads.join(', ')}]);`;
}
