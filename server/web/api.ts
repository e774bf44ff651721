import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import type { FastifyError, FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { Refusal } from '../../logic/base/error.ts';
import { record } from '../../logic/base/input.ts';
import type { CallName, PathParam, Reply, RequestData } from '../../logic/portal/calls.ts';
import { readJson } from '../base/input.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import { isFromHere } from './address.ts';
import { lastCalls, rememberAnswers } from './idempotency.ts';
import { PAGE, pageOf, visitorOf } from './pages.ts';

type FieldOf<Asked> = Asked extends unknown ? keyof Asked : never;
/**
 * The fields that pages send with a call. Their values are unknown, because other clients may send
 * anything.
 */
type UntrustedFields<Name extends CallName> = Partial<Record<FieldOf<RequestData<Name>>, unknown>>;

export interface PublicCall<Name extends CallName = CallName> {
  body: UntrustedFields<Name>;
  query: UntrustedFields<Name>;
  params: Record<PathParam<Name>, string>;
  /** The caller's IP address, or only its network for IPv6. */
  address: string;
  /** The portal's public URL: the configured one, or else the one that the caller used. */
  origin: string;
  /** Whether the call comes from the server's own machine. */
  isFromHere: boolean;
  /** Value of the cookie that identifies the browser. The phone app doesn't send it. */
  visitor: string | undefined;
  /** The caller's session token; empty if there is none. */
  token: string;
  /** The player who makes the call, if signed in. */
  caller: Player | undefined;
}

export interface Call<Name extends CallName = CallName> extends Omit<PublicCall<Name>, 'caller'> {
  player: Player;
}

/** A handler that returns the response declared for this call in `logic/portal/calls.ts`. */
type Handler<Name extends CallName, C> = (call: C) => Reply<Name> | Promise<Reply<Name>>;

export interface Api {
  /** Registers a call that requires a session. */
  on<Name extends CallName>(name: Name, answer: Handler<Name, Call<Name>>): void;
  /** Registers a call that works without a session. */
  onPublic<Name extends CallName>(name: Name, answer: Handler<Name, PublicCall<Name>>): void;
}

const zip = promisify<string, Buffer>(gzip);
const WORTH_ZIPPING = 4000;
/**
 * Requests that must never have a rate limit: files of the site, because each page loads dozens of
 * them, and the health check, because a page whose check is refused would switch to demo mode.
 */
const UNLIMITED = new Set(['/*', '/api/health']);

/** Request header with the request's id, which identifies repeated requests. */
const REQUEST_ID_HEADER = 'x-call';

const bearer = (request: FastifyRequest): string =>
  /^Bearer ([\w.-]{20,})$/.exec(request.headers.authorization ?? '')?.[1] ?? '';

/** Splits a name such as "GET /api/me" into method and path. */
function route(name: CallName) {
  const [method, url] = name.split(' ');
  return { method, url };
}

export function createApi(app: FastifyInstance, services: Services): Api {
  const read = <Name extends CallName>(request: FastifyRequest) => ({
    body: record(request.body) as UntrustedFields<Name>,
    query: record(request.query) as UntrustedFields<Name>,
    params: request.params as PublicCall<Name>['params'],
    address: services.limits.addressOf(request.raw),
    origin: services.address(`${request.protocol}://${request.host}`),
    isFromHere: isFromHere(request),
    visitor: visitorOf(request),
    token: bearer(request),
  });

  /**
   * Throws if the player is banned, or during maintenance unless the player is an admin. `/api/me`
   * always works for players who aren't banned, because its response tells pages about the
   * maintenance. `player` is undefined if the session has ended.
   */
  function checkOpen(player: Player | undefined, path: string): void {
    if (player && player.banned !== null) {
      const reason = player.banned && `: ${player.banned}`;
      throw new Refusal(`Contul a fost blocat${reason || '.'}`, 403, 'banned');
    }
    const { on, message } = services.settings.all().maintenance;
    if (on && player?.role !== 'admin' && path !== '/api/me') {
      throw new Refusal(message, 503, 'maintenance');
    }
  }

  app.addHook('onRequest', async (request, reply) => {
    if (!request.url.startsWith('/api/')) return;
    // Pages inside the phone app call from another origin. Calls are authenticated only by their
    // token, not by cookies, so it is safe to allow any origin.
    reply.header('access-control-allow-origin', '*');
    reply.header('cache-control', 'no-store');
    if (request.method !== 'OPTIONS') return;
    reply.header(
      'access-control-allow-headers',
      `authorization, content-type, ${REQUEST_ID_HEADER}`,
    );
    reply.header('access-control-allow-methods', 'GET, POST, DELETE');
    reply.header('access-control-max-age', '86400');
    return reply.code(204).send();
  });
  app.addHook('onRequest', async ({ raw, method, routeOptions: { url } }) => {
    if (!url || UNLIMITED.has(url)) return;
    const address = services.limits.addressOf(raw);
    services.limits.count(`${method} ${url}`, { address });
  });
  // Compresses long responses. For example, compression reduces the first response to each page,
  // which contains all settings and games, to a fifth.
  app.addHook('onSend', async (request, reply, body) => {
    const wanted = /\bgzip\b/.test(String(request.headers['accept-encoding']));
    if (!wanted || typeof body !== 'string' || body.length < WORTH_ZIPPING) return body;
    reply.header('content-encoding', 'gzip').header('vary', 'accept-encoding');
    reply.removeHeader('content-length');
    return zip(body);
  });
  app.removeContentTypeParser('application/json');
  app.addContentTypeParser(
    'application/json',
    { parseAs: 'string' },
    async (_: unknown, text: string) => {
      try {
        return text ? readJson(text) : {};
      } catch {
        throw new Refusal('Cererea nu poate fi citită.');
      }
    },
  );
  app.setErrorHandler(answerError);

  const once = rememberAnswers();
  const onceForGood = lastCalls(services);

  return {
    on(name, answer) {
      const { method, url } = route(name);
      app.route({
        method,
        url,
        handler: async request => {
          const token = bearer(request);
          const requestId = request.headers[REQUEST_ID_HEADER];
          const run = () => {
            const player = services.players.byToken(token);
            checkOpen(player, url);
            if (!player) throw new Refusal('Sesiune necunoscută.', 401);
            services.limits.count('anything', { player: player.id });
            services.limits.count(name, { player: player.id });
            const call = { ...read<typeof name>(request), player, token };
            return method === 'POST'
              ? onceForGood(player.id, requestId, () => answer(call))
              : answer(call);
          };
          // Responses are found by token, because the call may have ended the session.
          return method === 'POST' ? once(token, requestId, run) : run();
        },
      });
    },
    onPublic(name, answer) {
      const { method, url } = route(name);
      app.route({
        method,
        url,
        handler: async request => {
          const caller = services.players.byToken(bearer(request));
          const run = () => answer({ ...read(request), caller });
          if (method !== 'POST') return run();
          const requestId = request.headers[REQUEST_ID_HEADER];
          return once(`${requestId}`, requestId, run);
        },
      });
    },
  };
}

function answerError(error: FastifyError, request: FastifyRequest, reply: FastifyReply): void {
  if (error instanceof Refusal && request.headers.accept?.includes('text/html')) {
    reply.code(error.status).type(PAGE).send(pageOf('Nu a mers', error.message).html);
  } else if (error instanceof Refusal) {
    reply.code(error.status).send({ code: error.code, error: error.message });
  } else if (error.statusCode && error.statusCode < 500) {
    reply.code(error.statusCode).send({ error: 'Cererea nu poate fi citită.' });
  } else {
    console.error(error);
    reply.code(500).send({ error: 'Ceva nu a mers. Încearcă din nou.' });
  }
}
