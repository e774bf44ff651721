import { record } from '../../logic/base/input.ts';
import type { ProfilePart, User } from '../../logic/portal/account.ts';
import type { Answer, CallName, PathParam, Sent } from '../../logic/portal/calls.ts';
import { block } from './blocker.ts';
import { raise } from './events.ts';
import { exchange } from './exchange.ts';
import { tellHostSite } from './host-site.ts';
import { keepToken, prof } from './player.ts';
import { mergeProfile, mergeUser } from './records.ts';

/** How every call fails: a code for the page, a Romanian sentence for the player. */
export class ApiError extends Error {
  readonly code: string;
  /** The reply's HTTP status; none when no reply came and in demo mode. */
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
  /** Waits until the queued calls before it have settled. */
  queue?: boolean;
  timeout?: number;
  /** The call's name, where it may be asked again later: what it moved is not moved twice. */
  call?: string;
  /** The reply's records are not taken yet: they may be those of another account. */
  apart?: boolean;
  /** Said of a refusal that brings no words of its own. */
  unexplained?(status: number): string;
}

let last: Promise<unknown> = Promise.resolve();

function inTurn<T>(run: () => Promise<T>): Promise<T> {
  const result = last.then(run);
  last = result.catch(() => {});
  return result;
}

/** The page's own actions that are not answered yet. */
const underWay = new Set<Promise<unknown>>();

export function afterReplies(run: () => void): void {
  if (underWay.size > 0) void Promise.allSettled(underWay).then(run);
  else run();
}

/** What a call is given: the values for its path, and what else goes along. */
type Asked<Name extends CallName> = Sent<Name> & Record<PathParam<Name>, string | number>;
export type Given<Name extends CallName> =
  Record<never, never> extends Asked<Name>
    ? [asked?: Asked<Name>, options?: Options]
    : [asked: Asked<Name>, options?: Options];

/**
 * Asks the game server by the table of all calls, such as `rest('POST /api/me/name', { name })`. The
 * records of the account that a reply carries are taken at once.
 */
export const rest = <Name extends CallName>(name: Name, ...[asked, options]: Given<Name>) =>
  ask(name, asked, options) as Promise<Answer<Name>>;

/** The same for whoever finds the name in a list. */
export function ask(
  name: string,
  asked: object = {},
  { queue = false, ...options }: Options = {},
): Promise<unknown> {
  const call = () => {
    const reply = send(name, asked, options);
    if (name.startsWith('GET ')) return reply;
    underWay.add(reply);
    const forget = () => underWay.delete(reply);
    reply.then(forget, forget);
    return reply;
  };
  return queue ? inTurn(call) : call();
}

type SigningIn = {
  [Name in CallName]: Answer<Name> extends { token: string } ? Name : never;
}[CallName];

/** A call that signs in: what follows is asked in the name of the account it returns. */
export async function signIn<Name extends SigningIn>(
  ...call: [Name, ...Given<Name>]
): Promise<Answer<Name>> {
  const reply = await rest(...call);
  keepToken(tokenOf(reply));
  return reply;
}

export function tokenOf(reply: unknown): string {
  const { token } = record(reply);
  // Whatever answered was not the game server; the present account stays.
  if (typeof token !== 'string' || !token) throw noConnection();
  return token;
}

/** Puts values into the places of the path. What is left is sent, by a GET behind the path. */
function request(name: string, asked: object) {
  const [method, pattern] = name.split(' ');
  const left: Record<string, string> = { ...asked };
  const path = pattern.replace(/:(\w+)/g, (_, place) => {
    const value = left[place];
    delete left[place];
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
    call,
    apart = false,
    unexplained = status => `Eroare ${status}`,
  }: Omit<Options, 'queue'>,
) {
  const { method, path, body } = request(name, asked);
  const { ok, status, data } = await exchange(method, path, body, { timeout, call }).catch(() => {
    throw noConnection();
  });
  if (!ok) {
    const { code, error } = record(data);
    const refusal = new ApiError(
      String(code || 'http'),
      String(error || unexplained(status)),
      status,
    );
    answerRefusal(refusal);
    // There it speaks of a password or of a code.
    if (status === 401 && !path.startsWith('/api/auth/')) raise('signedOut', {});
    throw refusal;
  }
  if (!apart) takeRecords(data);
  if (method === 'POST' && /\/(spin|deal|roll)$/.test(path)) raise('played', { path });
  return data;
}

export function takeRecords(reply: unknown): void {
  const { profile, user } = record(reply);
  const { credit } = prof;
  if (profile) mergeProfile(profile as ProfilePart);
  if (user) mergeUser(user as User);
  // Screens take their credit from the reply; the site around them has no other news of it.
  if (prof.credit !== credit) tellHostSite();
}

function answerRefusal({ code, message }: ApiError): void {
  if (code === 'banned') block('CONT BLOCAT', message);
  if (code === 'maintenance') block('MENTENANȚĂ', message, () => location.reload());
  // The caller shows its own message first.
  if (code === 'credit') setTimeout(() => raise('nocredit', { message }));
}
