import { build, type InlineConfig } from 'vite';
import { compressTexts } from './site/pages/build/compress.ts';

// Three results: the pages, the game server, and the rules as one plain module that any Node
// program can load.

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

await build({ logLevel: 'warn' });
await compressTexts('dist/site');
await build(forNode({ server: 'server/main.ts', thinker: 'server/tables/thinker.ts' }));
await build(forNode({ logic: 'logic/index.ts' }));
