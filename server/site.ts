import type { IncomingMessage, ServerResponse } from 'node:http';
import { resolve } from 'node:path';
import files from '@fastify/static';
import type { FastifyInstance } from 'fastify';

/** Answers what is neither /api nor /socket.io, as connect-style middlewares do. */
export type Handler = (
  request: IncomingMessage,
  reply: ServerResponse,
  next: (error?: unknown) => void,
) => void;

/** Short addresses; the page's own links are relative, so it must be served from its own folder. */
export function fileAddress(url: string): string {
  const [path, query] = url.split(/(?=\?)/, 2);
  const file = path === '/app' ? '/' : path;
  return file + (query ?? '');
}

/** How long a browser may use a file without asking for it again. */
function keeping(path: string): string {
  // Named after their content, these never change.
  if (/[\\/]code[\\/].*-[\w-]{8}\.(js|css|woff2|webp|svg)(\.br|\.gz)?$/.test(path))
    return 'max-age=31536000, immutable';
  // A page would wait for each of its pictures and sounds while the player goes from game to game.
  return /\.(webp|png|mp3)$/.test(path) ? 'max-age=600' : 'no-cache';
}

export function serveFiles(app: FastifyInstance, folder: string): void {
  app.register(files, {
    root: folder,
    extensions: ['html'],
    redirect: true,
    cacheControl: false,
    preCompressed: true,
    setHeaders(reply, path) {
      reply.setHeader('cache-control', keeping(path));
      reply.setHeader('vary', 'accept-encoding');
    },
  });
  app.setNotFoundHandler((request, reply) =>
    request.url.startsWith('/api/')
      ? reply.code(404).send({ error: 'Adresă necunoscută.' })
      : reply.code(404).type('text/plain; charset=utf-8').send('Pagina nu există.'),
  );
}

export function serveBy(app: FastifyInstance, handler: Handler): void {
  app.setNotFoundHandler((request, reply) => {
    if (request.url.startsWith('/api/')) {
      return reply.code(404).send({ error: 'Adresă necunoscută.' });
    }
    reply.hijack();
    handler(request.raw, reply.raw, error => {
      if (error) console.error(error);
      reply.raw.writeHead(error ? 500 : 404).end();
    });
  });
}

export const builtSite = resolve('dist/site');
