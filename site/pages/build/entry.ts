import { readFileSync } from 'node:fs';
import type { Page } from '../page.ts';

// logic/index.ts is the one list of published names; a page loads only the files behind the
// names it needs.
function rulesFile(name: string): string {
  const index = readFileSync('logic/index.ts', 'utf8');
  for (const [, names, file] of index.matchAll(/export \{([^}]+)\} from '\.\/([^']+)'/g))
    if (names.split(',').some(each => each.trim() === name)) return `/logic/${file}`;
  throw new Error(`logic/index.ts does not publish "${name}"`);
}

/** The module that starts a page: its scripts in order, rules published under their names. */
export function pageEntry({ scripts, curtain }: Page): string {
  return [...scripts, ...(curtain ? ['site/frame/rise.ts'] : [])]
    .map(script =>
      script.includes('/') ? `import '/${script}';` : `import '/@rules/${script}.js';`,
    )
    .join('\n');
}

/** Imports run in order only as modules of their own, so each published name gets one. */
export const rulesModule = (name: string): string =>
  `import { ${name} } from '${rulesFile(name)}';\nglobalThis.${name} = ${name};`;
