import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { basename, dirname, relative, resolve } from 'node:path';
import { build, type Plugin, type Rolldown, runnerImport, type ViteDevServer } from 'vite';
import type { Page } from '../markup/page.ts';
import { checkBareIds } from './bare-ids.ts';
import { pageDocument } from './document.ts';
import { pageEntry, rulesModule, textsModule } from './entry.ts';
import { isCopiedPerPage, stylesOf } from './styles.ts';

const root = resolve(import.meta.dirname, '../../..');
const FIRST = resolve(root, 'site/shell/frame/first.ts');
/**
 * The service worker must be in the site's root folder, because it only controls pages below its
 * own folder.
 */
const WORKER = { file: 'sw.js', source: resolve(root, 'site/shell/app/worker.ts') };
/** The service worker stores this file for use without a network. */
const OFFLINE_ICON = resolve(root, 'public/assets/icon-192.png');
/** Sources and licences of the fonts and pictures, published together with the pages. */
const CREDITS = ['CREDITS.md', 'site/base/fonts/OFL.txt'].map(file => resolve(root, file));
const PAGE_LIST = '/site/pages/list.ts';

const EMPTY_MODULE = '\0nothing';

/** Returns the path of an imported file, relative to the project's root folder. */
const pathOf = (id: string, importer: string): string =>
  id.startsWith('/') ? id.slice(1) : relative(root, resolve(dirname(importer), id));

interface PageList {
  pages: Page[];
}

/** Bundles a script on its own: the head script and the service worker can't be modules. */
async function bundle(input: string, envPrefix: string[]): Promise<string> {
  const result = (await build({
    configFile: false,
    root,
    envPrefix,
    logLevel: 'error',
    publicDir: false,
    build: { write: false, rolldownOptions: { input, output: { format: 'iife' } } },
  })) as Rolldown.RolldownOutput;
  return result.output[0].code.trim();
}

/**
 * Builds the service worker. Browsers update the icon that it stores only when the worker itself has
 * changed, so it ends with a hash of the icon.
 */
async function worker(envPrefix: string[]): Promise<string> {
  const icon = createHash('sha256').update(readFileSync(OFFLINE_ICON)).digest('hex');
  return `${await bundle(WORKER.source, envPrefix)}\n// ${icon}\n`;
}

/** Generates all pages from the list in site/pages/list.ts; none of them is a file on disk. */
export function portalPages(envPrefix: string[]): Plugin {
  let first: Promise<string> | undefined;
  let pages: Page[] = [];
  /**
   * Style sheets of which each built page links its own copy. When a module imports one of them,
   * the import is ignored.
   */
  let copiedSheets = new Set<string>();
  let server: ViteDevServer | undefined;

  /**
   * Returns all pages. In development, the list is read again each time, so that changes take
   * effect.
   */
  const readPages = async (): Promise<Page[]> => {
    if (server) pages = ((await server.ssrLoadModule(PAGE_LIST)) as PageList).pages;
    return pages;
  };
  const find = async (file: string) => (await readPages()).find(each => each.file === file);
  const html = async (file: string): Promise<string | undefined> => {
    const page = await find(file);
    if (!page) return undefined;
    first ??= bundle(FIRST, envPrefix);
    return pageDocument(page, await first, server !== undefined);
  };
  /**
   * Returns the page for which a module is generated: "/@page/games/sah/index.js" belongs to
   * "games/sah/index.html".
   */
  const pageOf = async (id: string): Promise<Page> => {
    const file = id.replace(/^\/@\w+\//, '').replace(/\.js$/, '.html');
    return (await find(file))!;
  };

  return {
    name: 'portal-pages',
    async config(_, { command }) {
      if (command === 'serve') return;
      const { module } = await runnerImport<PageList>(`.${PAGE_LIST}`, { root, configFile: false });
      pages = module.pages;
      checkBareIds(pages);
      copiedSheets = new Set(pages.flatMap(stylesOf).filter(isCopiedPerPage));
      const files = pages.map(({ file }) => [file.replace('.html', ''), resolve(root, file)]);
      return { build: { rolldownOptions: { input: Object.fromEntries(files) } } };
    },
    resolveId: {
      order: 'pre',
      handler(id, importer = '') {
        if (/^\/@(page|rules|texts)\//.test(id)) return id;
        if (pages.some(page => resolve(root, page.file) === id)) return id;
        // The page's document already links a copy of this style sheet, so its import does nothing.
        if (id.endsWith('.css') && copiedSheets.has(pathOf(id, importer)))
          return { id: EMPTY_MODULE, moduleSideEffects: false };
      },
    },
    async load(id) {
      if (id === EMPTY_MODULE) return '';
      if (id.startsWith('/@rules/')) return rulesModule(basename(id, '.js'));
      if (id.startsWith('/@page/')) return pageEntry(await pageOf(id));
      if (id.startsWith('/@texts/')) return textsModule(await pageOf(id));
      if (id.endsWith('.html')) return html(id.slice(root.length + 1));
    },
    async generateBundle() {
      const source = await worker(envPrefix);
      this.emitFile({ type: 'asset', fileName: WORKER.file, source });
      const credits = CREDITS.map(file => readFileSync(file, 'utf8')).join('\n');
      this.emitFile({ type: 'asset', fileName: 'credits.txt', source: credits });
    },
    hotUpdate({ modules }) {
      // Changes to the page list affect the markup, which can't be replaced in an open page, so the
      // page reloads.
      if (this.environment.name === 'ssr' && modules.length > 0)
        server?.environments.client.hot.send({ type: 'full-reload' });
    },
    configureServer(started: ViteDevServer) {
      server = started;
      server.watcher.on('change', changed => {
        if (changed.startsWith(resolve(root, 'site/shell/frame'))) first = undefined;
      });
      server.middlewares.use(async (request, reply, next) => {
        const path = (request.url ?? '/').split('?')[0];
        if (path === `/${WORKER.file}`) {
          reply.setHeader('content-type', 'text/javascript');
          reply.end(await worker(envPrefix));
          return;
        }
        const file = path.slice(1).replace(/(^|\/)$/, '$1index.html');
        const source = await html(/\.\w+$/.test(file) ? file : `${file}.html`).catch(next);
        if (!source) return next();
        reply.setHeader('content-type', 'text/html; charset=utf-8');
        reply.end(await started.transformIndexHtml(path, source));
      });
    },
  };
}
