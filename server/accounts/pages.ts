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

/** A card with a heading, a text and what comes next: a form's fields, else the way to the games. */
export function pageOf(title: string, text: string, fields = ''): { html: string } {
  const paragraphs = text.split('\n').map(line => `<p>${esc(line)}</p>`);
  const next = fields
    ? `<form method="post">${fields}</form>`
    : '<a href="/index.html">Spre jocuri</a>';
  return {
    html: `<!doctype html>
<html lang="ro">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta name="robots" content="noindex">
<title>${esc(title)} · Veskora</title>
<style>
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; color: #fff3d6;
    background: radial-gradient(circle at 50% 30%, #5a1428, #1a1020 60%, #0b0610);
    font: 18px/1.5 "Barlow Condensed", system-ui, sans-serif; }
  main { box-sizing: border-box; width: min(94vw, 460px); margin: 20px 0; padding: 30px;
    border: 3px solid transparent; border-radius: 22px; text-align: center;
    background: linear-gradient(#33202e, #170d16) padding-box,
      linear-gradient(#ffe9a8, #e0a83c 45%, #8a5716 55%, #ffd98a) border-box;
    box-shadow: 0 20px 60px #000a; }
  h1 { margin: 0 0 12px; font: 700 28px/1.2 Cinzel, Georgia, serif; color: #ffd660; }
  form { display: grid; gap: 14px; margin-top: 22px; }
  label { display: grid; gap: 6px; text-align: left; color: #cdb48a; }
  a, input, button { font: inherit; padding: 12px 14px; border-radius: 10px;
    border: 1px solid #7a5a2a; }
  input { color: #fff3d6; background: linear-gradient(#0e070d, #1e121c); }
  a { display: block; margin-top: 22px; text-decoration: none; }
  a, button { font-weight: 700; color: #2a1503; cursor: pointer;
    background: linear-gradient(#fff0b0, #ffc53a 32%, #f09a18 60%, #c86a0c); }
  button.quiet { color: inherit; background: #3a2640; }
</style>
<main><h1>${esc(title)}</h1>${paragraphs.join('')}${next}</main>`,
  };
}

export const PAGE = 'text/html; charset=utf-8';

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
          return reply.type(PAGE).send(shown.html);
        },
      });
    },
  };
}
