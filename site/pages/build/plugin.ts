import { resolve } from 'node:path';
import { build, type Plugin, type Rolldown, type ViteDevServer } from 'vite';
import { pages } from '../table.ts';
import { pageDocument } from './document.ts';
import { pageEntry, rulesModule } from './entry.ts';

const root = resolve(import.meta.dirname, '../../..');
const FIRST = resolve(root, 'site/frame/first.ts');

export const pageFiles = (): Record<string, string> =>
  Object.fromEntries(pages.map(page => [page.file.replace('.html', ''), resolve(root, page.file)]));

/** The head's script has to be a classic one, so it is bundled on its own. */
async function bundleFirst(envPrefix: string[]): Promise<string> {
  const result = (await build({
    configFile: false,
    root,
    envPrefix,
    logLevel: 'error',
    publicDir: false,
    build: { write: false, rolldownOptions: { input: FIRST, output: { format: 'iife' } } },
  })) as Rolldown.RolldownOutput;
  return result.output[0].code.trim();
}

/** Makes the pages out of the table: none of them is a file on disk. */
export function portalPages(envPrefix: string[]): Plugin {
  let first: Promise<string> | undefined;
  const html = async (file: string): Promise<string | undefined> => {
    const page = pages.find(each => each.file === file);
    if (!page) return undefined;
    first ??= bundleFirst(envPrefix);
    return pageDocument(page, await first);
  };

  return {
    name: 'portal-pages',
    resolveId(id) {
      if (id.startsWith('/@page/') || id.startsWith('/@rules/')) return id;
      if (pages.some(page => resolve(root, page.file) === id)) return id;
    },
    load(id) {
      if (id.startsWith('/@rules/')) return rulesModule(id.slice(8, -3));
      if (id.startsWith('/@page/')) {
        const file = id.slice(7).replace(/\.js$/, '.html');
        return pageEntry(pages.find(page => page.file === file)!);
      }
      if (id.endsWith('.html')) return html(id.slice(root.length + 1));
    },
    configureServer(server: ViteDevServer) {
      server.watcher.on('change', changed => {
        if (changed.startsWith(resolve(root, 'site/frame'))) first = undefined;
      });
      server.middlewares.use(async (request, reply, next) => {
        const path = (request.url ?? '/').split('?')[0];
        const file = path.slice(1).replace(/(^|\/)$/, '$1index.html');
        const source = await html(/\.\w+$/.test(file) ? file : `${file}.html`).catch(next);
        if (!source) return next();
        reply.setHeader('content-type', 'text/html; charset=utf-8');
        reply.end(await server.transformIndexHtml(path, source));
      });
    },
  };
}
