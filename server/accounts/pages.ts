import type { FastifyInstance } from 'fastify';
import { record } from '../../logic/base/input.ts';

// The few small pages that players reach from an e-mail or while signing in elsewhere.

export interface Visit {
  query: Record<string, unknown>;
  body: Record<string, unknown>;
  params: Record<string, string>;
  /** The query as it came, with its question mark. */
  search: string;
  /** The browser's own mark from an earlier visit. */
  visitor: string | undefined;
}

export type Shown = { html: string; visitor?: string } | { goTo: string };

export interface Pages {
  on(method: 'GET' | 'POST', path: string, show: (visit: Visit) => Shown | Promise<Shown>): void;
}

export const esc = (text: string): string =>
  text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`);

/** A card with a heading, a text and, where something is asked, a form's fields. */
export function pageOf(title: string, text: string, fields = ''): { html: string } {
  const paragraphs = text.split('\n').map(line => `<p>${esc(line)}</p>`);
  const form = fields && `<form method="post">${fields}</form>`;
  return {
    html: `<!doctype html>
<html lang="ro">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta name="robots" content="noindex">
<title>${esc(title)} · Veskora</title>
<style>
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; color: #f6ead0;
    background: radial-gradient(circle at 50% 30%, #4a1420, #14060a); font: 18px/1.5 system-ui; }
  main { box-sizing: border-box; width: min(94vw, 440px); padding: 32px; border-radius: 18px;
    background: #240c12; border: 2px solid #c9973f; text-align: center; }
  h1 { margin: 0 0 12px; font-size: 26px; color: #ffd97a; }
  form { display: grid; gap: 14px; margin-top: 22px; }
  label { display: grid; gap: 6px; text-align: left; }
  input, button { font: inherit; padding: 12px 14px; border-radius: 10px; border: 1px solid #c9973f; }
  input { color: inherit; background: #14060a; }
  button { font-weight: 700; color: #2a1503; background: linear-gradient(#ffe9a8, #d79a2b); }
  button.quiet { color: inherit; background: none; }
  .error { color: #ff9a9a; }
</style>
<main><h1>${esc(title)}</h1>${paragraphs.join('')}${form}</main>`,
  };
}

const COOKIE = 'veskora_visitor';

export function openPages(app: FastifyInstance): Pages {
  app.addContentTypeParser(
    'application/x-www-form-urlencoded',
    { parseAs: 'string' },
    async (_: unknown, body: string) => Object.fromEntries(new URLSearchParams(body)),
  );
  return {
    on(method, url, show) {
      app.route({
        method,
        url,
        handler: async (request, reply) => {
          const cookies = request.headers.cookie ?? '';
          const shown = await show({
            query: record(request.query),
            body: record(request.body),
            params: request.params as Record<string, string>,
            search: /\?.*$/.exec(request.url)?.[0] ?? '',
            visitor: new RegExp(`(?:^|; )${COOKIE}=([\\w-]+)`).exec(cookies)?.[1],
          });
          // The address may hold a code: no other site is to learn it.
          reply.header('referrer-policy', 'no-referrer').header('cache-control', 'no-store');
          if ('goTo' in shown) return reply.redirect(shown.goTo, 303);
          if (shown.visitor) {
            reply.header(
              'set-cookie',
              `${COOKIE}=${shown.visitor}; Path=/; Max-Age=31536000; HttpOnly; SameSite=Lax`,
            );
          }
          return reply.type('text/html; charset=utf-8').send(shown.html);
        },
      });
    },
  };
}
