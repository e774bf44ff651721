import { Refusal } from '../../logic/base/error.ts';
import { secret } from '../players.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { ownPath } from '../web/host-site.ts';
import { esc, type PageResponse, type Pages, pageOf } from '../web/pages.ts';
import { issueCode, readCode, redeemCode } from './codes.ts';
import { LONGEST_NAME, readName } from './fields.ts';
import { newGuest, registerGuest, rewardAccount } from './guests.ts';
import { endSessions } from './sessions.ts';

// Sign-in with Google, Facebook or Apple. This server can't reach these providers, so its own
// consent page replaces theirs. The browser's visitor cookie identifies the user, so that nobody
// can open another player's account by typing a name.

const PROVIDERS: Record<string, string> = {
  google: 'Google',
  facebook: 'Facebook',
  apple: 'Apple',
};
const APP_LINK = 'ro.veskora.app://auth';

interface Consent {
  provider: string;
  /** Whether to return to the phone app instead of the page `ret`. */
  app: boolean;
  ret: string;
  ref?: number;
  /**
   * The player who started the sign-in. If the sign-in creates an account, only this player's guest
   * account may be turned into it.
   */
  player?: number;
}

type SignIn = { player: number } | (Consent & { subject: string; name: string });

export function providerCalls(api: Api, pages: Pages, services: Services): void {
  const { store, players } = services;

  api.onPublic('POST /api/auth/oauth/:provider', ({ body, params, caller, origin }) => {
    const { provider } = params;
    if (!Object.hasOwn(PROVIDERS, provider)) throw new Refusal('Autentificare necunoscută.', 404);
    const ret = ownPath(body.ret);
    if (!body.app && !ret) throw new Refusal('Pagina de întoarcere nu este a noastră.');
    const consent: Consent = {
      provider,
      app: body.app === true,
      ret: ret ?? '/',
      ref: Number(body.ref) || undefined,
      player: caller?.id,
    };
    return { url: `${origin}/acord?cod=${issueCode(services, 'consent', 15, consent)}` };
  });

  pages.on('GET', '/acord', ({ query, visitor = secret() }) => {
    const consent = readCode<Consent>(services, 'consent', query.cod);
    if (!consent) return tooOld;
    const known = accountOf(consent.provider, visitor);
    const name = known ? players.profile(known).name : '';
    return {
      ...pageOf(
        `Continuă cu ${PROVIDERS[consent.provider]}`,
        'Veskora vrea să afle numele tău, ca să te conecteze la cont.',
        `<label class="field">Numele tău
         <input class="input" name="name" maxlength="${LONGEST_NAME}" value="${esc(name)}" required></label>
         <button class="button">Sunt de acord</button>
         <button class="button alt" name="refuse" value="1" formnovalidate>Renunță</button>`,
      ),
      visitor,
    };
  });

  pages.on('POST', '/acord', ({ query, body, visitor }): PageResponse => {
    const consent = redeemCode<Consent>(services, 'consent', query.cod);
    if (!consent) return tooOld;
    if (body.refuse || !visitor) return back(consent, { err: 'Autentificarea a fost anulată.' });
    try {
      const signIn: SignIn = { ...consent, subject: visitor, name: readName(body.name) };
      return back(consent, { code: issueCode(services, 'signin', 2, signIn) });
    } catch (error) {
      if (error instanceof Refusal) return back(consent, { err: error.message });
      throw error;
    }
  });

  api.onPublic('POST /api/auth/oauth/exchange', ({ body, caller, token }) => {
    const player = store.atomic(() => {
      const signIn = redeemCode<SignIn>(services, 'signin', body.code);
      if (!signIn) throw new Refusal('Autentificarea a expirat. Încearcă din nou.');
      if (!('subject' in signIn)) return signIn.player;
      const { provider, subject, name, ref } = signIn;
      const known = accountOf(provider, subject);
      if (known) return known;
      const own = caller?.guest && caller.id === signIn.player ? caller.id : undefined;
      const player = own ?? newGuest(services, null, ref);
      registerGuest(services, player, name, ref);
      store.run('INSERT INTO identities VALUES (?, ?, ?)', provider, subject, player);
      rewardAccount(services, player);
      endSessions(services, player, token);
      return player;
    });
    if (!players.find(player)) throw new Refusal('Contul nu mai există.');
    return { token: players.signIn(player), user: players.user(player) };
  });

  // Creates a code with which the host site opens a portal page where the player is already signed
  // in.
  api.on('POST /api/auth/handoff', ({ player }) => ({
    code: issueCode(services, 'signin', 2, { player: player.id } satisfies SignIn),
  }));

  const accountOf = (provider: string, subject: string): number | undefined =>
    store.get<{ player: number }>(
      'SELECT player FROM identities WHERE provider = ? AND subject = ?',
      provider,
      subject,
    )?.player;
}

const tooOld = pageOf('Autentificarea a expirat', 'Întoarce-te la joc și încearcă din nou.');

function back({ app, ret }: Consent, result: { code: string } | { err: string }): PageResponse {
  if (app) return { goTo: `${APP_LINK}?${new URLSearchParams(result)}` };
  const { pathname, searchParams } = new URL(ret, 'http://portal.invalid');
  if ('code' in result) searchParams.set('authcode', result.code);
  else searchParams.set('autherr', result.err);
  return { goTo: `${pathname}?${searchParams}` };
}
