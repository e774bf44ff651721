import { Refusal } from '../../logic/base/error.ts';
import { record } from '../../logic/base/input.ts';
import type { AccountSummary } from '../../logic/portal/calls.ts';
import { CANCELLED, EXPIRED, FAILED } from '../../logic/portal/sign-in-errors.ts';
import { hash, type Player, secret } from '../players.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { ownPath } from '../web/host-site.ts';
import { esc, type PageResponse, type Pages, pageOf } from '../web/pages.ts';
import { issueCode, readCode, redeemCode } from './codes.ts';
import { LONGEST_NAME, shortName, tidy } from './fields.ts';
import { DEFAULT_NAME, newGuest, registerGuest, rewardAccount } from './guests.ts';
import {
  type Checks,
  type Identity,
  identify,
  newChecks,
  type ProviderId,
  signInPage,
} from './openid.ts';
import { endSessions, RECENT_MS, signedInAt } from './sessions.ts';

// Sign-in with Google, Facebook or Apple. Players on this machine can try it without access to
// these providers: the portal's own consent page then replaces theirs, and the browser's visitor
// cookie identifies the user.

export const PROVIDERS: Record<ProviderId, string> = {
  google: 'Google',
  facebook: 'Facebook',
  apple: 'Apple',
};
const APP_LINK = 'ro.veskora.app://auth';
/** What the providers report if the player goes back without signing in; the second one is Apple's. */
const DECLINED = /^(access_denied|user_cancelled_authorize)$/;
/** The page to which the providers send the browser back. */
export const RETURN_PAGE = '/autentificare';
/** The page that opens the phone app. */
const APP_PAGE = `${RETURN_PAGE}/aplicatie`;

export interface Consent {
  provider: ProviderId;
  /** The portal's public URL. */
  origin: string;
  /** Whether to return to the phone app instead of the page `ret`. */
  app: boolean;
  /** Whether the sign-in happens in a small window that a page of the portal has opened. */
  popup: boolean;
  ret: string;
  ref?: number;
  /** The player who started the sign-in. Only this player's guest account may be registered. */
  player?: number;
}

/** A sign-in for which the browser has been sent to the provider. */
export interface Started extends Consent {
  checks: Checks;
  /** Hash of the visitor cookie. Only the same browser may finish the sign-in. */
  browser: string;
}

/** A sign-in that the provider has confirmed. */
type Confirmed = Omit<Started, 'checks'> & Identity & { name: string };

/** Either the player of a session that was handed over, or a sign-in with a provider. */
type SignIn = { player: number; since: number } | Confirmed;

/** Returns which providers the caller can use. */
export function availableProviders(
  { external }: Services,
  isFromHere: boolean,
): Record<ProviderId, boolean> {
  const { google, facebook, apple } = external();
  return {
    google: isFromHere || google !== undefined,
    facebook: isFromHere || facebook !== undefined,
    apple: isFromHere || apple !== undefined,
  };
}

export function providerCalls(api: Api, pages: Pages, services: Services): void {
  const { store, players, external } = services;

  api.onPublic('POST /api/auth/oauth/:provider', ({ body, params, caller, origin, isFromHere }) => {
    const provider = params.provider as ProviderId;
    const available = availableProviders(services, isFromHere);
    if (!Object.hasOwn(available, provider) || !available[provider])
      throw new Refusal('Autentificare necunoscută.', 404);
    const ret = ownPath(body.ret);
    if (!body.app && !ret) throw new Refusal('Pagina de întoarcere nu este a noastră.');
    const consent: Consent = {
      provider,
      origin,
      app: body.app === true,
      popup: body.popup === true && body.app !== true,
      ret: ret ?? '/',
      ref: Number(body.ref) || undefined,
      player: caller?.id,
    };
    return { url: `${origin}/acord?cod=${issueCode(services, 'consent', 15, consent)}` };
  });

  pages.on('GET', '/acord', async ({ query, visitor = secret(), startedHere }) => {
    const consent = readCode<Consent>(services, 'consent', query.cod);
    if (!consent) return tooOld;
    const { provider, origin } = consent;
    const access = external()[provider];
    if (!access) return { ...standIn(consent, visitor), visitor, isLasting: true };
    redeemCode(services, 'consent', query.cod);
    const checks = newChecks();
    // Each sign-in has a new cookie, which ends with the browser. With a copy of an earlier one, or
    // with a sign-in that an earlier user has begun, a link could open another account here.
    const browser = secret();
    const started: Started = { ...consent, checks, browser: hash(browser) };
    // Somebody with a copy of the guest's session may have started the sign-in elsewhere, and lead this
    // browser to it. The phone app always opens another browser.
    if (startedHere !== query.cod && !consent.app) started.player = undefined;
    const state = issueCode(services, 'provider', 15, started);
    try {
      const page = await signInPage(provider, access, origin + RETURN_PAGE, state, checks);
      return { goTo: page, visitor: browser };
    } catch (error) {
      return failed(consent, error);
    }
  });

  // Apple sends the result in a request from its own site, for which browsers keep the visitor
  // cookie back. They send it once the page has been opened again from here.
  pages.on('POST', RETURN_PAGE, ({ body }) => ({
    goTo: `${RETURN_PAGE}?${new URLSearchParams(body as Record<string, string>)}`,
  }));

  pages.on('GET', RETURN_PAGE, async ({ query, search, visitor = '' }) => {
    const started = redeemCode<Started>(services, 'provider', query.state);
    const access = started && external()[started.provider];
    // Another site may lead a player here who has just signed in. This page shows the account.
    if (!access || started.browser !== hash(visitor))
      // The "#" removes what follows it in the present address. It may be the provider's answer, if another
      // site has changed the link to the provider.
      return { goTo: `/cont.html?${new URLSearchParams({ autherr: EXPIRED })}#` };
    if (isOwnPopup(started, visitor)) issueCode(services, 'return', 1, {}, visitor);
    if (DECLINED.test(`${query.error}`)) return back(started, { err: CANCELLED });
    const { checks, ...consent } = started;
    const { provider, origin } = consent;
    try {
      const address = new URL(origin + RETURN_PAGE + search);
      const identity = await identify(provider, access, address, checks);
      // Apple reports the name only here, and only at the first sign-in.
      const { firstName } = record(record(JSON.parse(`${query.user ?? null}`)).name);
      const name = nameFor(consent, identity.name ?? firstName);
      const signIn: Confirmed = { ...consent, ...identity, name };
      if (started.app) return askAboutApp(issueCode(services, 'app', 5, signIn));
      return back(started, { code: issueCode(services, 'signin', 2, signIn) });
    } catch (error) {
      return failed(started, error);
    }
  });

  // The link that the player presses contains no code for the app. Another site could make the player
  // drag it there, and would then get the account.
  pages.on('GET', APP_PAGE, ({ query, visitor = '' }) => {
    const signIn = readCode<Confirmed>(services, 'app', query.cod);
    if (signIn?.browser !== hash(visitor)) return tooOld;
    redeemCode(services, 'app', query.cod);
    return back(signIn, { code: issueCode(services, 'signin', 2, signIn) });
  });

  /** Returns the name that the guest has chosen, or else the one that the provider reported. */
  function nameFor({ player = 0 }: Consent, reported: unknown): string {
    const { guest, name } = players.find(player) ?? {};
    return (guest && name !== DEFAULT_NAME && name) || shortName(reported) || DEFAULT_NAME;
  }

  function standIn({ provider }: Consent, visitor: string): { html: string } {
    const known = accountOf(provider, visitor);
    const name = known ? players.profile(known).name : '';
    return pageOf(
      `Continuă cu ${PROVIDERS[provider]}`,
      `Pagină de probă: apare doar pe calculatorul portalului, cât timp acesta nu este conectat la ${PROVIDERS[provider]}. Orice nume este bun.`,
      `<label class="field">Numele tău
       <input class="input" name="name" maxlength="${LONGEST_NAME}" value="${esc(name)}" required></label>
       <button class="button">Sunt de acord</button>
       <button class="button alt" name="refuse" value="1" formnovalidate>Renunță</button>`,
    );
  }

  pages.on('POST', '/acord', ({ query, body, visitor }): PageResponse => {
    const consent = redeemCode<Consent>(services, 'consent', query.cod);
    if (!consent || external()[consent.provider]) return tooOld;
    if (consent.popup && visitor) issueCode(services, 'return', 1, {}, visitor);
    if (body.refuse || !visitor) return back(consent, { err: CANCELLED });
    const name = shortName(body.name) || DEFAULT_NAME;
    const signIn: SignIn = { ...consent, browser: hash(visitor), subject: visitor, name };
    return back(consent, { code: issueCode(services, 'signin', 2, signIn) });
  });

  api.onPublic('POST /api/auth/oauth/exchange', ({ body, caller, token, visitor = '' }) => {
    let since: number | undefined;
    let isOpen = false;
    const player = store.atomic(() => {
      const signIn = redeemCode<SignIn>(services, 'signin', body.code);
      if (signIn && !('subject' in signIn)) {
        since = signIn.since;
        isOpen = signIn.player === caller?.id;
        return signIn.player;
      }
      // Only the browser that signed in can use the code. A link with an attacker's code must not sign
      // others in, and somebody who learns the address with a player's code must not get the account.
      // The phone app doesn't have the browser's cookie, so there the player shows who started the
      // sign-in.
      const isStarter = caller !== undefined && caller.id === signIn?.player;
      const isSameDevice = signIn?.app
        ? isStarter && body.app !== false
        : hash(visitor) === signIn?.browser;
      if (!signIn || !isSameDevice) throw new Refusal(EXPIRED);
      const { provider, subject, name, email = null, ref } = signIn;
      const known = accountOf(provider, subject);
      if (known) {
        // Another site may have led the browser to the provider, which then answers without the player.
        // So a browser that already has the account keeps its session, and only a sign-in that the
        // browser's own page has started counts as recent.
        isOpen = known === caller?.id;
        if (!isStarter) since = services.now() - RECENT_MS - 1;
        return known;
      }
      const player = isStarter && caller.guest ? caller.id : newGuest(services, null, ref);
      registerGuest(services, player, name, ref);
      // An account that already has this address stays separate, even if the address is confirmed:
      // somebody else may have registered it, and a mail scanner may have opened the link.
      if (email && !store.get('SELECT 1 FROM players WHERE email = ?', email))
        store.run('UPDATE players SET email = ?, email_verified = 1 WHERE id = ?', email, player);
      store.run('INSERT INTO identities VALUES (?, ?, ?)', provider, subject, player);
      if (email) store.run('INSERT INTO provider_emails VALUES (?, ?)', player, email);
      rewardAccount(services, player);
      endSessions(services, player);
      return player;
    });
    if (!players.find(player)) throw new Refusal('Contul nu mai există.');
    return { token: isOpen ? token : players.signIn(player, since), user: players.user(player) };
  });

  // Creates a code with which the host site opens a portal page where the player is already signed
  // in.
  api.on('POST /api/auth/handoff', ({ player, token }) => {
    const handedOver: SignIn = { player: player.id, since: signedInAt(services, hash(token)) };
    return { code: issueCode(services, 'signin', 2, handedOver) };
  });

  // A link may contain a sign-in code or a session token. The page asks the player before it opens
  // another account because of a link.
  api.onPublic('POST /api/auth/handoff/owner', ({ body, caller }) => {
    const behind = accountBehind(body.code, caller, body.begunHere === true);
    return behind ? { ...behind, current: caller && summary(caller) } : {};
  });

  /**
   * Returns the account that the code or token opens, unless the caller already has it or started
   * the sign-in. Somebody else may have started it in the caller's browser, on a shared computer.
   */
  function accountBehind(
    code: unknown,
    caller: Player | undefined,
    begunHere: boolean,
  ): { offered: AccountSummary; handedOver?: boolean } | undefined {
    const signIn = readCode<SignIn>(services, 'signin', code);
    if (!signIn || !('subject' in signIn)) {
      const owner = players.byToken(code) ?? players.find(signIn?.player ?? 0);
      return owner && owner.id !== caller?.id
        ? { offered: summary(owner), handedOver: true }
        : undefined;
    }
    const isStarter = caller?.guest === true && caller.id === signIn.player;
    // An earlier user may have left the guest's session and a sign-in that isn't finished.
    if (isStarter && (begunHere || signIn.app)) return undefined;
    const known = accountOf(signIn.provider, signIn.subject);
    if (known) return known === caller?.id ? undefined : { offered: summary({ id: known }) };
    const credit = isStarter ? summary(caller).credit : services.settings.all().startCredit;
    return { offered: { name: signIn.name, credit } };
  }

  function summary({ id }: Pick<Player, 'id'>): AccountSummary {
    const { name, credit } = players.profile(id);
    return { name, credit };
  }

  const accountOf = (provider: string, subject: string): number | undefined =>
    store.get<{ player: number }>(
      'SELECT player FROM identities WHERE provider = ? AND subject = ?',
      provider,
      subject,
    )?.player;
}

/** Returns whether a page of the portal has opened a small window for this sign-in in the same browser. */
export const isOwnPopup = (started: Started | undefined, visitor = ''): boolean =>
  started?.browser === hash(visitor) && started.player !== undefined && started.popup;

const tooOld = pageOf('Autentificarea a expirat', 'Întoarce-te la joc și încearcă din nou.');

/** Returns to the game, and explains in the log why the provider or its access doesn't work. */
function failed(consent: Consent, thrown: unknown): PageResponse {
  const { message, cause } = thrown as Error;
  const { error, error_description } = record(thrown);
  const reasons = [message, error, error_description, record(cause).message].filter(Boolean);
  const reason = tidy(reasons.join('; '));
  console.error(`The sign-in with ${PROVIDERS[consent.provider]} failed: ${reason}`);
  return back(consent, { err: FAILED });
}

const appLink = (result: Record<string, string>): string =>
  `${APP_LINK}?${new URLSearchParams(result)}`;

/**
 * Asks the player before the phone app gets the code. Other apps on the phone can also receive this
 * link. Without the question, they could start a sign-in and get the account unnoticed, because
 * providers don't ask players who have agreed before.
 */
const askAboutApp = (code: string): PageResponse =>
  pageOf(
    'Intri în cont în aplicație?',
    'Continuă numai dacă tu ai apăsat în aplicația Veskora ca să intri în cont. Altfel, închide pagina.',
    '',
    { to: `${APP_PAGE}?cod=${code}`, label: 'Continuă în aplicație' },
  );

function back({ app, ret }: Consent, result: { code: string } | { err: string }): PageResponse {
  if (app) return { goTo: appLink(result) };
  const { pathname, searchParams } = new URL(ret, 'http://portal.invalid');
  if ('code' in result) searchParams.set('authcode', result.code);
  else searchParams.set('autherr', result.err);
  return { goTo: `${pathname}?${searchParams}` };
}
