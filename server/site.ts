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

export function serveFiles(app: FastifyInstance, folder: string): void {
  app.register(files, {
    root: folder,
    extensions: ['html'],
    redirect: true,
    cacheControl: false,
    preCompressed: true,
    setHeaders(reply, path) {
      // Files named after their content never change; all others are asked for again each time.
      const named = /-[\w-]{8}\.(js|css|woff2)(\.br|\.gz)?$/.test(path);
      reply.setHeader('cache-control', named ? 'max-age=31536000, immutable' : 'no-cache');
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
