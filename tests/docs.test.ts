import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';

test('all files and folders that the documentation names exist', () => {
  const pages = ['README.md', ...readdirSync('docs').map(name => `docs/${name}`)];
  const missing = pages
    .filter(page => page.endsWith('.md'))
    .flatMap(page => {
      const text = readFileSync(page, 'utf8');
      const links = [...text.matchAll(/\]\((?!http)([^)#]+)/g)].map(([, to]) =>
        join(page, '..', to),
      );
      const paths = text.matchAll(/`((?:art|logic|public|server|site|tests)\/[\w./-]*)`/g);
      return [...links, ...[...paths].map(([, path]) => path)]
        .filter(path => !existsSync(path))
        .map(path => `${page}: ${path}`);
    });
  expect(missing).toEqual([]);
});
