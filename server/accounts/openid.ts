import { createPrivateKey } from 'node:crypto';
import { SignJWT } from 'jose';
import {
  allowInsecureRequests,
  authorizationCodeGrant,
  buildAuthorizationUrl,
  ClientSecretPost,
  Configuration,
  calculatePKCECodeChallenge,
  discovery,
  randomNonce,
  randomPKCECodeVerifier,
  type ServerMetadata,
} from 'openid-client';
import type { AppleAccess, SecretAccess } from '../external-services.ts';

// Sign-in with OpenID Connect: the player signs in on the provider's page, which sends the browser
// back with a code. The portal exchanges the code for the player's identity.

export type ProviderId = 'google' | 'facebook' | 'apple';
type Access = SecretAccess | AppleAccess;

const ISSUERS = { google: 'https://accounts.google.com', apple: 'https://appleid.apple.com' };

/** Facebook's own description lacks the endpoint that exchanges the code. */
const FACEBOOK: ServerMetadata = {
  issuer: 'https://www.facebook.com',
  authorization_endpoint: 'https://www.facebook.com/dialog/oauth',
  token_endpoint: 'https://graph.facebook.com/oauth/access_token',
};

const REQUESTS: Record<ProviderId, Record<string, string>> = {
  google: { scope: 'openid email profile' },
  facebook: { scope: 'openid email public_profile' },
  // Apple reports name and e-mail address only in this mode.
  apple: { scope: 'openid email name', response_mode: 'form_post' },
};

/** Secrets of one sign-in, from its start until the browser comes back. */
export interface Checks {
  nonce: string;
  verifier: string;
}

export interface Identity {
  /** Identifies the user at this provider. */
  subject: string;
  /** The first name, or the full name if the provider doesn't report it. */
  name: unknown;
  /** The e-mail address, if the provider has verified that it belongs to the user. */
  email?: string;
}

/** Apple's client secret is a signed statement that is valid for a short time. */
const appleSecret = ({ client, team, key, privateKey }: AppleAccess): Promise<string> =>
  new SignJWT()
    .setProtectedHeader({ alg: 'ES256', kid: key })
    .setIssuer(team)
    .setSubject(client)
    .setAudience(ISSUERS.apple)
    .setIssuedAt()
    .setExpirationTime('5 minutes')
    .sign(createPrivateKey(privateKey));

const descriptions = new Map<string, ServerMetadata>();

/** Returns the addresses of the provider's endpoints. They are downloaded only once. */
async function describe(provider: ProviderId, { client, issuer }: Access): Promise<ServerMetadata> {
  if (provider === 'facebook' && !issuer) return FACEBOOK;
  const url = issuer ?? ISSUERS[provider as keyof typeof ISSUERS];
  const execute = url.startsWith('http:') ? [allowInsecureRequests] : [];
  const found =
    descriptions.get(url) ??
    (await discovery(new URL(url), client, undefined, undefined, { execute })).serverMetadata();
  descriptions.set(url, found);
  return found;
}

async function connect(provider: ProviderId, access: Access): Promise<Configuration> {
  const server = await describe(provider, access);
  const secret = 'secret' in access ? access.secret : await appleSecret(access);
  const config = new Configuration(server, access.client, undefined, ClientSecretPost(secret));
  if (access.issuer?.startsWith('http:')) allowInsecureRequests(config);
  return config;
}

export const newChecks = (): Checks => ({
  nonce: randomNonce(),
  verifier: randomPKCECodeVerifier(),
});

/** Returns the provider's page on which the player signs in. It leads back to `returnTo`. */
export async function signInPage(
  provider: ProviderId,
  access: Access,
  returnTo: string,
  state: string,
  { nonce, verifier }: Checks,
): Promise<string> {
  return buildAuthorizationUrl(await connect(provider, access), {
    ...REQUESTS[provider],
    redirect_uri: returnTo,
    state,
    nonce,
    code_challenge: await calculatePKCECodeChallenge(verifier),
    code_challenge_method: 'S256',
  }).href;
}

/** Returns who has signed in. `address` is the one to which the provider sent the browser. */
export async function identify(
  provider: ProviderId,
  access: Access,
  address: URL,
  { nonce, verifier }: Checks,
): Promise<Identity> {
  const tokens = await authorizationCodeGrant(await connect(provider, access), address, {
    expectedState: address.searchParams.get('state') ?? '',
    expectedNonce: nonce,
    pkceCodeVerifier: verifier,
    idTokenExpected: true,
  });
  const { iss, sub, name, given_name, email, email_verified } = tokens.claims()!;
  return {
    // The provider is part of the subject, because `issuer` in services.json may change.
    subject: `${iss} ${sub}`,
    name: given_name ?? name,
    // Apple sends the word "true". Facebook doesn't say whether it has verified the address.
    email: email && `${email_verified}` === 'true' ? `${email}`.toLowerCase() : undefined,
  };
}
