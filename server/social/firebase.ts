import { createPrivateKey } from 'node:crypto';
import { SignJWT } from 'jose';
import { fieldOf, list, record } from '../../logic/base/input.ts';
import type { FirebaseAccess } from '../external-services.ts';

// Sends notifications to phones through Firebase Cloud Messaging.

const SIGN_IN = 'https://oauth2.googleapis.com/token';
const PERMISSION = 'https://www.googleapis.com/auth/firebase.messaging';
const REQUEST_TIMEOUT_MS = 10_000;
/** Google's access tokens are valid for an hour. */
const TOKEN_KEPT_MS = 50 * 60_000;
/** The same failure is logged only once in this time, not for each notification. */
const LOG_INTERVAL_MS = 3_600_000;

class GoogleError extends Error {
  readonly status: number;
  /** Firebase's code for the failure, such as `UNREGISTERED`. */
  readonly code: unknown;

  constructor(status: number, reply: unknown) {
    // Firebase replies with an `error` object, Google's sign-in with an `error_description`.
    const { error, error_description } = record(reply);
    const reason = error_description ?? fieldOf(error, 'message') ?? 'without explanation';
    super(`${status} ${reason}`);
    this.status = status;
    this.code = list(fieldOf(error, 'details'))
      .map(detail => fieldOf(detail, 'errorCode'))
      .find(Boolean);
  }
}

async function post(
  url: string,
  body: string | URLSearchParams,
  headers?: Record<string, string>,
): Promise<unknown> {
  const signal = AbortSignal.timeout(REQUEST_TIMEOUT_MS);
  const response = await fetch(url, { method: 'POST', body, headers, signal });
  const reply = await response.json().catch(() => undefined);
  if (!response.ok) throw new GoogleError(response.status, reply);
  return reply;
}

async function signIn({ client_email, private_key }: FirebaseAccess): Promise<string> {
  const assertion = await new SignJWT({ scope: PERMISSION })
    .setProtectedHeader({ alg: 'RS256' })
    .setIssuer(client_email)
    .setAudience(SIGN_IN)
    .setIssuedAt()
    .setExpirationTime('1 hour')
    .sign(createPrivateKey(private_key));
  const grant_type = 'urn:ietf:params:oauth:grant-type:jwt-bearer';
  const reply = await post(SIGN_IN, new URLSearchParams({ grant_type, assertion }));
  return String(record(reply).access_token);
}

/** The access token that all notifications share, with the private key for which it was issued. */
let latest: { key: string; until: number; token: Promise<string> } | undefined;

function accessToken(access: FirebaseAccess): Promise<string> {
  if (latest?.key !== access.private_key || performance.now() > latest.until) {
    const until = performance.now() + TOKEN_KEPT_MS;
    latest = { key: access.private_key, until, token: signIn(access) };
    // After a failure, the next notification signs in again.
    latest.token.catch(() => {
      latest = undefined;
    });
  }
  return latest.token;
}

const loggedAt = new Map<string, number>();

function logFailure({ message, cause }: Error): void {
  // For network errors, only `cause` contains the reason.
  const reason = (cause as Error | undefined)?.message || message;
  const now = performance.now();
  if (now - (loggedAt.get(reason) ?? Number.NEGATIVE_INFINITY) < LOG_INTERVAL_MS) return;
  loggedAt.set(reason, now);
  console.error(`The notification didn't reach a phone: ${reason}`);
}

/** Returns false if the app was removed from the phone. Other failures are logged. */
export async function sendToPhone(access: FirebaseAccess, message: object): Promise<boolean> {
  try {
    await post(
      `https://fcm.googleapis.com/v1/projects/${access.project_id}/messages:send`,
      JSON.stringify({ message }),
      {
        authorization: `Bearer ${await accessToken(access)}`,
        'content-type': 'application/json',
      },
    );
  } catch (error) {
    const { status, code } = error as Partial<GoogleError>;
    // The status alone isn't enough: with a wrong project, it is 404 for every phone.
    if (code === 'UNREGISTERED') return false;
    // Google no longer accepts the access token. If Apple refuses the notification, the status is
    // 401, too, but a new token wouldn't help.
    if (status === 401 && code !== 'THIRD_PARTY_AUTH_ERROR') latest = undefined;
    logFailure(error as Error);
  }
  return true;
}
