import { ReadStream } from 'node:fs';
import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join, resolve } from 'node:path';
import files from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import { PAGE, pageOf, STYLESHEET, TRANSLATION } from './pages.ts';

/** A connect middleware that answers the requests for which the server itself has no route. */
export type Handler = (
  request: IncomingMessage,
  reply: ServerResponse,
  next: (error?: unknown) => void,
) => void;

/**
 * Replaces the short path /app with the path of the start page. A redirect isn't needed, because
 * the page's relative links work under both paths.
 */
export function fileAddress(url: string): string {
  const [path, query] = url.split(/(?=\?)/, 2);
  const file = path === '/app' ? '/' : path;
  return file + (query ?? '');
}

/** Returns the headers that control how long a browser caches the file. */
function cacheHeaders(path: string, release: string): Record<string, string> {
  // These file names contain a hash of the content, so the files never change.
  if (/[\\/]code[\\/].*-[\w-]{8}\.(js|css|woff2|webp|svg)(\.br|\.gz)?$/.test(path))
    return { 'cache-control': 'max-age=31536000, immutable', vary: 'accept-encoding' };
  // Caches pictures and sounds for ten minutes, so that players don't wait for them in each game.
  // After an update, pages set a new release cookie. Because of `vary: cookie`, browsers then load
  // the pictures and sounds again.
  if (/\.(webp|png|mp3)$/.test(path)) return { 'cache-control': 'max-age=600', vary: 'cookie' };
  const page = /\.html(\.br|\.gz)?$/.test(path) && {
    'set-cookie': `veskora_release=${release}; Path=/; HttpOnly; SameSite=Lax`,
  };
  return { 'cache-control': 'no-cache', vary: 'accept-encoding', ...page };
}

/**
 * Redirects /cont/ and /app/ to the paths without a trailing slash, where the pages' relative links
 * work.
 */
function redirectTrailingSlashes(app: FastifyInstance): void {
  for (const path of ['/cont', '/app']) {
    app.get(`${path}/`, ({ originalUrl }, reply) =>
      reply.redirect(path + originalUrl.slice(path.length + 1)),
    );
  }
}

/**
 * Serves files from memory. Reading a film from the disk in pieces for each of hundreds of players
 * would slow down the whole server.
 */
function cacheFiles(app: FastifyInstance): void {
  const kept = new Map<string, { state: unknown; content: Promise<Buffer> }>();
  app.addHook('onSend', async (_, reply, sent) => {
    if (!(sent instanceof ReadStream)) return sent;
    const { path, start, end } = sent as ReadStream & { start: number; end: number };
    sent.on('error', () => {}).destroy();
    const name = `${path}`;
    const state = reply.getHeader('etag');
    let file = kept.get(name);
    if (!file || file.state !== state) {
      file = { state, content: readFile(name) };
      kept.set(name, file);
      file.content.catch(() => kept.delete(name));
    }
    return (await file.content).subarray(start, end + 1);
  });
}

export function serveFiles(app: FastifyInstance, folder: string): void {
  redirectTrailingSlashes(app);
  const release = Date.now().toString(36); // each start of the server counts as a new release
  cacheFiles(app);
  app.register(files, {
    root: folder,
    extensions: ['html'],
    redirect: true,
    cacheControl: false,
    preCompressed: true,
    setHeaders(reply, path) {
      for (const [name, value] of Object.entries(cacheHeaders(path, release)))
        reply.header(name, value);
    },
  });
  // These built files have a hash in their names, so the current name is read from a page that uses
  // them.
  const redirectToBuilt = (from: string, page: string, name: RegExp): void => {
    app.get(from, async (_, reply) => {
      const html = await readFile(join(folder, page), 'utf8').catch(() => ''); // the site isn't built yet
      const address = name.exec(html)?.[1];
      return address ? reply.redirect(address) : reply.callNotFound();
    });
  };
  redirectToBuilt(STYLESHEET, 'index.html', /href="\.(\/code\/portal-[\w-]+\.css)"/);
  redirectToBuilt(TRANSLATION, 'server.html', /src="\.(\/code\/server-[\w-]+\.js)"/);
  app.setNotFoundHandler((request, reply) =>
    request.url.startsWith('/api/')
      ? reply.code(404).send({ error: 'Adresă necunoscută.' })
      : reply.code(404).type(PAGE).send(notFoundPage.html),
  );
}

const notFoundPage = pageOf(
  'Pagina nu există',
  'Poate adresa a fost scrisă greșit, sau pagina s-a mutat.',
);

export function serveWith(app: FastifyInstance, handler: Handler): void {
  redirectTrailingSlashes(app);
  app.setNotFoundHandler((request, reply) => {
    if (request.url.startsWith('/api/')) {
      return reply.code(404).send({ error: 'Adresă necunoscută.' });
    }
    reply.hijack();
    handler(request.raw, reply.raw, error => {
      if (error) console.error(error);
      reply.raw.writeHead(error ? 500 : 404, { 'content-type': PAGE }).end(notFoundPage.html);
    });
  });
}

export const builtSite = resolve('dist/site');
