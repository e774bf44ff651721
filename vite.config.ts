import { defineConfig } from 'vite';
import { portalPages } from './site/pages/build/plugin.ts';

// Environment variables that are built into the pages. `site/base/host.ts` reads them.
const envPrefix = ['HOST_SITE', 'PARTNER_SITES', 'APP_SERVER'];

/**
 * Bundles modules that several pages use into a few files: the first for all pages, the others for
 * one kind of game each. Loading some unused code is faster than loading many small files. The
 * styles of screens and games are left out, because each page gets its own copy of them.
 */
const sharedFiles = [
  {
    name: 'portal',
    test: /\/site\/(?!shell\/social|screens\/(match|slots)\/)|\/logic\/(?!slots|match\/(?!facts|names))|preload-helper/,
    minShareCount: 10,
  },
  { name: 'match', test: /\/(screens|logic)\/match\/[\w-]+\.ts$/ },
  { name: 'cards', test: /\/screens\/(cards|match\/(tricks|shedding))\/[\w-]+\.ts$/ },
  { name: 'casino', test: /\/screens\/casino\/[\w-]+\.ts$|\/casino\/(config|(bet|casino)-table)/ },
  { name: 'poker', test: /\/screens\/poker\/[\w-]+\.ts$/ },
  { name: 'slots', test: /\/(screens|logic)\/slots\// },
].map(group => ({
  tags: ['$initial' as const],
  minShareCount: 2,
  ...group,
  includeDependenciesRecursively: false,
}));

export default defineConfig({
  // Uses relative URLs, because the phone app loads the same files from its own storage.
  base: './',
  appType: 'custom',
  envPrefix,
  plugins: [portalPages(envPrefix)],
  dev: { sourcemap: { css: true } },
  build: {
    outDir: 'dist/site',
    assetsDir: 'code',
    // Never inlines pictures, because pages would load them even if they don't show them.
    assetsInlineLimit: 0,
    target: 'es2022',
    modulePreload: { polyfill: false },
    // Modules look up what earlier modules published, so shared files must keep the execution
    // order.
    rolldownOptions: {
      output: { strictExecutionOrder: true, codeSplitting: { groups: sharedFiles } },
      checks: { bundlerTimings: false },
    },
  },
});
