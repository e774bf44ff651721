import { record } from '../../logic/base/input.ts';
import type { ProfilePart, User } from '../../logic/portal/account.ts';
import type { CallName, PathParam, Reply, RequestData } from '../../logic/portal/calls.ts';
import { block } from './blocker.ts';
import { notifyHostSite } from './host-site.ts';
import { blockForMaintenance } from './maintenance.ts';
import { mergeProfile, mergeUser } from './merge-records.ts';
import { link, prof } from './player.ts';
import { raise } from './player-events.ts';
import { sendRequest } from './send-request.ts';
import { endReplaced, keepToken } from './session.ts';

/**
 * The error of every failed request: a code for the program and a Romanian message for the player.
 */
export class ApiError extends Error {
  readonly code: string;
  /** The HTTP status; undefined in demo mode and if no response came. */
  readonly status?: number;

  constructor(code: string, message: string, status?: number) {
    super(message);
    this.name = 'ApiError';
    this.code = code;
    this.status = status;
  }
}

export const noConnection = (): ApiError =>
  new ApiError('network', 'Nu mă pot conecta la server. Verifică internetul.');

interface Options {
  /** Sends the request only after all earlier queued requests have finished. */
  queue?: boolean;
  /** Raises the event `played` when the request has succeeded. */
  isRound?: boolean;
  timeout?: number;
  /**
   * The request id. Pass the same one when repeating a request, so that the server doesn't execute
   * it twice.
   */
  requestId?: string;
  /** Doesn't update the player's record from the reply, which may belong to another account. */
  ignoreRecords?: boolean;
  /** Returns the message for an error response that contains none. */
  defaultMessage?(status: number): string;
}

let last: Promise<unknown> = Promise.resolve();

function enqueue<T>(run: () => Promise<T>): Promise<T> {
  const result = last.then(run);
  last = result.catch(() => {});
  return result;
}

/**
 * Registering or changing the password ends the session and opens the next one. Pages wait this long
 * for it before they tell the player that the session has ended.
 */
export const NEXT_SESSION_MS = 1000;

/** Requests of this page, except GET, that have no response yet. */
const pending = new Set<Promise<unknown>>();

export function afterReplies(run: () => unknown): void {
  if (pending.size > 0) void Promise.allSettled(pending).then(run);
  else run();
}

/** The arguments of a call: the parameters of its path, and the fields of its body or query. */
type Asked<Name extends CallName> = RequestData<Name> & Record<PathParam<Name>, string | number>;
export type CallArguments<Name extends CallName> =
  Record<never, never> extends Asked<Name>
    ? [asked?: Asked<Name>, options?: Options]
    : [asked: Asked<Name>, options?: Options];

/**
 * Sends a request to the game server, such as `rest('POST /api/me/name', { name })`. Account data
 * in the reply updates the player's record at once.
 */
export const rest = <Name extends CallName>(name: Name, ...[asked, options]: CallArguments<Name>) =>
  requestByName(name, asked, options) as Promise<Reply<Name>>;

/** Does the same as `rest`, for calls whose name is only known at run time. */
export function requestByName(
  name: string,
  asked: object = {},
  { queue = false, ...options }: Options = {},
): Promise<unknown> {
  const call = () => {
    const reply = send(name, asked, options);
    if (name.startsWith('GET ')) return reply;
    pending.add(reply);
    const forget = () => pending.delete(reply);
    reply.then(forget, forget);
    return reply;
  };
  return queue ? enqueue(call) : call();
}

type SignInCall = {
  [Name in CallName]: Reply<Name> extends { token: string } ? Name : never;
}[CallName];

/** Sends a call that signs in. All later requests use the account that it returns. */
export async function signIn<Name extends SignInCall>(
  ...call: [Name, ...CallArguments<Name>]
): Promise<Reply<Name>> {
  const reply = await rest(...call);
  keepToken(tokenOf(reply));
  if ('user' in reply && reply.user.guest) endReplaced();
  return reply;
}

export function tokenOf(reply: unknown): string {
  const { token } = record(reply);
  // Without a token, the reply didn't come from the game server. The current account is kept.
  if (typeof token !== 'string' || !token) throw noConnection();
  return token;
}

/**
 * Fills the path's parameters. The remaining values become the body, or the query string of a GET
 * request.
 */
function request(name: string, asked: object) {
  const [method, pattern] = name.split(' ');
  const left: Record<string, string> = { ...asked };
  const path = pattern.replace(/:(\w+)/g, (_, parameter) => {
    const value = left[parameter];
    delete left[parameter];
    return encodeURIComponent(value);
  });
  if (method === 'POST') return { method, path, body: left };
  const query = String(new URLSearchParams(left));
  return { method, path: query ? `${path}?${query}` : path };
}

async function send(
  name: string,
  asked: object,
  {
    timeout = 12_000,
    requestId,
    ignoreRecords = false,
    isRound,
    defaultMessage = status => `Eroare ${status}`,
  }: Omit<Options, 'queue'>,
) {
  const { method, path, body } = request(name, asked);
  const { token } = link;
  const { ok, status, data } = await sendRequest(method, path, body, { timeout, requestId }).catch(
    () => {
      throw noConnection();
    },
  );
  if (!ok) {
    const { code, error } = record(data);
    const refusal = new ApiError(
      String(code || 'http'),
      String(error || defaultMessage(status)),
      status,
    );
    handleError(refusal);
    // For calls under `/api/auth/`, 401 means a wrong password or code, not an ended session.
    if (status === 401 && !path.startsWith('/api/auth/'))
      afterReplies(() => setTimeout(reportEndOf, NEXT_SESSION_MS, token));
    throw refusal;
  }
  if (!ignoreRecords) takeRecords(data);
  if (isRound) raise('played', { path });
  return data;
}

export function takeRecords(reply: unknown): void {
  const { profile, user } = record(reply);
  const { credit, level, spins } = prof;
  if (profile) mergeProfile(profile as ProfilePart);
  if (user) mergeUser(user as User);
  // The screen updates its credit from the reply, but the host site has to be notified separately.
  if (prof.credit !== credit) notifyHostSite();
  if (prof.level !== level || prof.spins !== spins) raise('progress', {});
}

function reportEndOf(session: string | null): void {
  if (session === link.token) raise('signedOut', {});
}

function handleError({ code, message }: ApiError): void {
  if (code === 'banned') block('CONT BLOCAT', message);
  if (code === 'maintenance') blockForMaintenance(message);
  // Raises the event later, so that the caller can show its own message first.
  if (code === 'credit') setTimeout(() => raise('nocredit', { message }));
}
