import { defineConfig } from 'vite';
import { portalPages } from './site/pages/build/plugin.ts';

// Settings of a build, read in site/base/host.ts.
const envPrefix = ['HOST_SITE', 'APP_SERVER'];

/**
 * What several pages run comes in few files: many small ones would cost every page more than the
 * lines it doesn't need. The first is for all pages, the others for one kind of game each. Styles
 * are no concern of theirs: each page brings its own, in an order of its own.
 */
const sharedFiles = [
  {
    name: 'portal',
    test: /\/site\/(?!shell\/social|screens\/(match|slots)\/)|\/logic\/(?!slots|match\/(?!facts|names))|preload-helper/,
    minShareCount: 10,
  },
  { name: 'match', test: /\/(screens|logic)\/match\/[\w-]+\.ts$/ },
  { name: 'cards', test: /\/screens\/(cards|match\/(tricks|shedding))\/[\w-]+\.ts$/ },
  { name: 'casino', test: /\/screens\/casino\/[\w-]+\.ts$|\/casino\/(config|bet-table)/ },
  { name: 'poker', test: /\/screens\/poker\/[\w-]+\.ts$/ },
  { name: 'slots', test: /\/(screens|logic)\/slots\// },
].map(group => ({
  tags: ['$initial' as const],
  minShareCount: 2,
  ...group,
  includeDependenciesRecursively: false,
}));

export default defineConfig({
  // Relative addresses: the same files also run from the phone app's own storage.
  base: './',
  appType: 'custom',
  envPrefix,
  plugins: [portalPages(envPrefix)],
  dev: { sourcemap: { css: true } },
  build: {
    outDir: 'dist/site',
    assetsDir: 'code',
    // Pictures as text would weigh on every page that never shows them.
    assetsInlineLimit: 0,
    target: 'es2022',
    modulePreload: { polyfill: false },
    // Modules find what earlier ones published, so shared chunks must not change their order.
    rolldownOptions: {
      output: { strictExecutionOrder: true, codeSplitting: { groups: sharedFiles } },
      checks: { bundlerTimings: false },
    },
  },
});
