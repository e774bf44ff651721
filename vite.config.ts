import { defineConfig } from 'vite';
import { portalPages } from './site/pages/build/plugin.ts';

// Settings of a build, read in site/base/host.ts.
const envPrefix = ['HOST_SITE', 'APP_SERVER'];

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
    rolldownOptions: { output: { strictExecutionOrder: true } },
  },
});
