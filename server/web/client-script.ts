import { readFileSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Server } from 'socket.io';

const ADDRESS = /^\/socket\.io\/socket\.io(\.min)?\.js(\?|$)/;
const PACKAGE = createRequire(import.meta.url).resolve('socket.io/package.json');

/** Serves the Socket.IO client script, compressed once at the start instead of for each request. */
export function serveClient(io: Server): void {
  const etag = `"${JSON.parse(readFileSync(PACKAGE, 'utf8')).version}"`;
  const script = readFileSync(join(dirname(PACKAGE), 'client-dist/socket.io.min.js'));
  const packed = gzipSync(script);

  io.engine.use((request: IncomingMessage, reply: ServerResponse, next: () => void) => {
    if (!ADDRESS.test(request.url!)) return next();
    reply.setHeader('content-type', 'text/javascript; charset=utf-8');
    reply.setHeader('cache-control', 'no-cache').setHeader('vary', 'accept-encoding');
    reply.setHeader('etag', etag);
    if (request.headers['if-none-match'] === etag) return reply.writeHead(304).end();
    const isPacked = /\bgzip\b/.test(`${request.headers['accept-encoding']}`);
    if (isPacked) reply.setHeader('content-encoding', 'gzip');
    reply.end(isPacked ? packed : script);
  });
}
