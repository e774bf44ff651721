import { createPrivateKey } from 'node:crypto';
import { SignJWT } from 'jose';
import { record } from '../../logic/base/input.ts';
import type { FirebaseAccess } from '../external-services.ts';

// Sends notifications to phones through Firebase Cloud Messaging.

const SIGN_IN = 'https://oauth2.googleapis.com/token';
const PERMISSION = 'https://www.googleapis.com/auth/firebase.messaging';
const REQUEST_TIMEOUT_MS = 10_000;
/** Google's access tokens are valid for an hour. */
const TOKEN_KEPT_MS = 50 * 60_000;

/** The latest access token, with the private key for which it was issued. */
let pass = { key: '', token: '', until: 0 };

async function accessToken({ client_email, private_key }: FirebaseAccess): Promise<string> {
  if (pass.key === private_key && performance.now() < pass.until) return pass.token;
  const assertion = await new SignJWT({ scope: PERMISSION })
    .setProtectedHeader({ alg: 'RS256' })
    .setIssuer(client_email)
    .setAudience(SIGN_IN)
    .setIssuedAt()
    .setExpirationTime('1 hour')
    .sign(createPrivateKey(private_key));
  const grant_type = 'urn:ietf:params:oauth:grant-type:jwt-bearer';
  const reply = await fetch(SIGN_IN, {
    method: 'POST',
    body: new URLSearchParams({ grant_type, assertion }),
    signal: AbortSignal.timeout(REQUEST_TIMEOUT_MS),
  });
  if (!reply.ok) throw new Error(`Google refuses the service account: ${await reply.text()}`);
  const token = String(record(await reply.json()).access_token);
  pass = { key: private_key, token, until: performance.now() + TOKEN_KEPT_MS };
  return token;
}

/** Returns false if the app was removed from the phone. Throws if the message can't be sent. */
export async function sendToPhone(access: FirebaseAccess, message: object): Promise<boolean> {
  const reply = await fetch(
    `https://fcm.googleapis.com/v1/projects/${access.project_id}/messages:send`,
    {
      method: 'POST',
      headers: {
        authorization: `Bearer ${await accessToken(access)}`,
        'content-type': 'application/json',
      },
      body: JSON.stringify({ message }),
      signal: AbortSignal.timeout(REQUEST_TIMEOUT_MS),
    },
  );
  const text = await reply.text();
  // The status alone isn't enough: with a wrong project, it is 404 for every phone.
  if (text.includes('"UNREGISTERED"')) return false;
  if (!reply.ok) throw new Error(text);
  return true;
}
