import type { FastifyInstance, FastifyRequest } from 'fastify';
import { record } from '../../logic/base/input.ts';

// Small pages outside the games, such as those that players open from an e-mail or during a
// sign-in.

interface PageRequest {
  query: Record<string, unknown>;
  body: Record<string, unknown>;
  params: Record<string, string>;
  /** The original query string, including the question mark. */
  search: string;
  /** Value of the cookie that identifies the browser, if it has one. */
  visitor: string | undefined;
  /** The code of the sign-in that a page of the portal has last started in this browser. */
  startedHere: string | undefined;
}

/** With `visitor`, the browser gets a new cookie. It lasts until the browser closes, or a year. */
export type PageResponse = ({ html: string } | { goTo: string }) & {
  visitor?: string;
  isLasting?: boolean;
};

export interface Pages {
  on(
    method: 'GET' | 'POST',
    path: string,
    show: (request: PageRequest) => PageResponse | Promise<PageResponse>,
  ): void;
}

export const esc = (text: string): string =>
  text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`);

/**
 * The stylesheet shared by all pages. On the built site, the server redirects to the file with the
 * current hash in its name.
 */
export const STYLESHEET = '/site/base/look.css';

/**
 * The script that translates these pages into the player's language. As with `STYLESHEET`, the
 * server redirects to the built file.
 */
export const TRANSLATION = '/@page/server.js';

/** Keeps the panel hidden until the translation has run, for at most two seconds. */
const PANEL_DELAY = 'animation-delay: 2s; animation-fill-mode: backwards';

/**
 * Ignores a second click on a form's button. Its request would find that the code in the link has
 * just been used, and the page would report that instead of the success.
 */
const SUBMIT_ONCE = 'this.onsubmit = () => false';

/**
 * Returns a page with a heading, a text and either a form with these fields or a link, by default to
 * the games.
 */
export function pageOf(
  title: string,
  text: string,
  fields = '',
  link = { to: '/index.html', label: 'Spre jocuri' },
): { html: string } {
  const paragraphs = text.split('\n').map(line => `<p>${esc(line)}</p>`);
  const next = fields
    ? `<form method="post" onsubmit="${SUBMIT_ONCE}">${fields}</form>`
    : `<a class="button" href="${esc(link.to)}">${esc(link.label)}</a>`;
  return {
    html: `<!doctype html>
<html lang="ro">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta name="robots" content="noindex">
<title>${esc(title)} · Veskora</title>
<link rel="icon" href="/favicon.ico">
<link rel="stylesheet" href="${STYLESHEET}">
<script type="module" src="${TRANSLATION}"></script>
<style>
  body { display: grid; grid-template-columns: 100%; place-items: center; min-height: 100vh;
    background: #2a0f20 url(/assets/menu/pano.webp) 38% 50% / cover fixed; }
  .panel { --grow: 0.68; gap: 20px; width: 760px; max-width: calc(100% - 76px); max-height: none;
    margin: 70px 0; padding: 34px 54px 44px; align-items: center; text-align: center;
    font-size: 29px; line-height: 1.35; text-wrap: pretty; }
  img { width: 300px; margin-bottom: -6px; }
  form { display: grid; gap: 20px; width: 100%; }
  .field { text-align: start; }
  a { text-decoration: none; }
  /* Until the panel appears, nothing in it can be pressed. */
  @keyframes fade-in { from { opacity: 0; visibility: hidden; } }
</style>
<main class="panel" style="${PANEL_DELAY}"><img src="/assets/menu/logo.webp" alt="Veskora">
<h1 class="title">${esc(title)}</h1>${paragraphs.join('')}${next}</main>`,
  };
}

export const PAGE = 'text/html; charset=utf-8';

const cookie = ({ headers }: FastifyRequest, name: string): string | undefined =>
  new RegExp(`(?:^|; )${name}=([\\w-]+)`).exec(headers.cookie ?? '')?.[1];

/**
 * Returns the cookie's name. With the prefix, browsers accept the cookie only from this host and
 * only over HTTPS, so that neither another subdomain nor somebody in the network can set it.
 */
const cookieOf = ({ protocol }: FastifyRequest): string =>
  protocol === 'https' ? '__Host-veskora_visitor' : 'veskora_visitor';

/** The page sets this cookie by itself, so its name depends on the page's own protocol. */
export const startedHere = (request: FastifyRequest): string | undefined =>
  cookie(request, '__Host-vq_sign_in') ??
  (request.protocol === 'https' ? undefined : cookie(request, 'vq_sign_in'));

export const visitorOf = (request: FastifyRequest): string | undefined =>
  cookie(request, cookieOf(request));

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
          // The page could use up a code in its address.
          if (request.method === 'HEAD' && request.url.includes('?'))
            return reply.type(PAGE).send();
          const shown = await show({
            query: record(request.query),
            body: record(request.body),
            params: request.params as Record<string, string>,
            search: /\?.*$/.exec(request.url)?.[0] ?? '',
            visitor: visitorOf(request),
            startedHere: startedHere(request),
          });
          // The URL may contain a secret code, which other sites must not learn from the Referer
          // header.
          reply.header('referrer-policy', 'no-referrer').header('cache-control', 'no-store');
          if (shown.visitor) {
            const age = shown.isLasting ? '; Max-Age=31536000' : '';
            const secure = request.protocol === 'https' ? '; Secure' : '';
            reply.header(
              'set-cookie',
              `${cookieOf(request)}=${shown.visitor}; Path=/; HttpOnly; SameSite=Lax${age}${secure}`,
            );
          }
          if ('goTo' in shown) return reply.redirect(shown.goTo, 303);
          return reply.type(PAGE).send(shown.html);
        },
      });
    },
  };
}
