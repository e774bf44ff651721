import { defineConfig } from 'vite';
import { portalPages } from './site/pages/build/plugin.ts';

// Settings of a build, read in site/base/host.ts.
const envPrefix = ['HOST_SITE', 'APP_SERVER'];

/**
 * What several pages run comes in few files, one for each floor of the house: many small ones would
 * cost every page more than the lines it doesn't need.
 */
const sharedFiles = [
  { name: 'base', test: /\/site\/(base|texts|shell\/frame)\/|\/logic\/base\/|preload-helper/ },
  {
    name: 'portal',
    test: /\/site\/(player|shell)\/(?!social|app|frame)|\/logic\/(portal|games)|\bfacts\.ts|@rules\/Vesk[RC]/,
  },
  { name: 'tables', test: /\/site\/(screens\/tables|shell\/social)|\/logic\/tables\// },
  { name: 'house', test: /\/site\/screens\/house\/\w+\.ts/ },
  { name: 'casino', test: /\/(screens|logic)\/casino\/(?!blackjack\/)/ },
  { name: 'gamble', test: /\/screens\/gamble\// },
  { name: 'slots', test: /\/screens\/slots\/|\/logic\/slots\// },
].map(group => ({
  ...group,
  tags: ['$initial' as const],
  minShareCount: 4,
  includeDependenciesRecursively: false,
}));

export default defineConfig({
  // Relative addresses: the same files also run from the phone app's own storage.
  base: './',
  appType: 'custom',
  envPrefix,
  plugins: [portalPages(envPrefix)],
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
    },
  },
});
