import { existsSync } from 'node:fs';
import { cp, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { extname } from 'node:path';
import { build, type InlineConfig } from 'vite';
import { compressTexts } from './site/pages/build/compress.ts';

// Builds the pages and the game server, and bundles all game rules into one module for other Node
// programs.

const SITE = 'dist/site';
const NEXT = 'dist/next';
const BEFORE = 'dist/before';
/** Lists the files in the `code` folder of the last build. */
const CODE = 'dist/.code';

/** Replaces the site folder by renaming, because a running portal serves its files from there. */
async function replaceSite(): Promise<void> {
  const code = await readdir(`${NEXT}/code`, { recursive: true });
  // Keeps the files of the previous build's `code` folder, because open pages may still load them.
  const known = await readFile(CODE, 'utf8').catch(() => '');
  for (const name of known.split('\n')) {
    const file = `${SITE}/code/${name}`;
    if (extname(name) && existsSync(file)) await cp(file, `${NEXT}/code/${name}`, { force: false });
  }
  await writeFile(CODE, code.join('\n'));
  await rm(BEFORE, { recursive: true, force: true });
  if (existsSync(SITE)) await rename(SITE, BEFORE);
  await rename(NEXT, SITE);
  await rm(BEFORE, { recursive: true, force: true });
}

const forNode = (input: Record<string, string>): InlineConfig => ({
  configFile: false,
  logLevel: 'warn',
  publicDir: false,
  build: {
    ssr: true,
    target: 'node20',
    outDir: 'dist',
    emptyOutDir: false,
    rolldownOptions: { input, output: { entryFileNames: '[name].js' } },
  },
});

await build({ logLevel: 'warn', build: { outDir: NEXT } });
await compressTexts(NEXT);
await replaceSite();
await build(forNode({ server: 'server/main.ts', thinker: 'server/tables/thinker.ts' }));
await build(forNode({ logic: 'logic/index.ts' }));
