import { existsSync, readFileSync } from 'node:fs';
import { dirname } from 'node:path/posix';
import type { Page } from '../markup/page.ts';

// logic/index.ts is the one list of published names; a page loads only the files behind the
// names it needs.
function rulesFile(name: string): string {
  const index = readFileSync('logic/index.ts', 'utf8');
  for (const [, names, file] of index.matchAll(/export \{([^}]+)\} from '\.\/([^']+)'/g))
    if (names.split(',').some(each => each.trim() === name)) return `/logic/${file}`;
  throw new Error(`logic/index.ts does not publish "${name}"`);
}

/** After all modules of the page have run. */
const RISE = `import { riseWhenReady } from '/site/shell/frame/curtain.ts';\nvoid riseWhenReady();`;

/** The module that starts a page: its scripts in order, rules published under their names. */
export function pageEntry({ file, scripts, curtain }: Page): string {
  const page = file.replace('.html', '');
  const texts = `/@texts/${page}.js`;
  const imports = [texts, ...scripts].map(script => {
    if (script.startsWith('/')) return `import '${script}';`;
    return `import '/${script.includes('/') ? script : `@rules/${page}/${script}.js`}';`;
  });
  return [...imports, curtain && RISE].filter(Boolean).join('\n');
}

/** Imports run in order only as modules of their own, so each published name gets one. */
export const rulesModule = (name: string): string =>
  `import { ${name} } from '${rulesFile(name)}';\nglobalThis.${name} = ${name};`;

/**
 * Where the translation finds the page's own texts, should the player not read Romanian. A page's
 * own folder may do without; any other that it names is there for its texts.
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
