import { Refusal } from '../../logic/base/error.ts';
import { list } from '../../logic/base/input.ts';
import { hash } from '../players.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { type Pages, pageOf } from '../web/pages.ts';
import { issueCode, readCode } from './codes.ts';
import { deleteAccount } from './delete.ts';
import { readEmail } from './fields.ts';
import type { ProviderId } from './openid.ts';
import { hashPassword, isPasswordOf, readPassword } from './passwords.ts';
import { PROVIDERS } from './providers.ts';
import { checkRecentSignIn, endSession, endSessions, needsNewSignIn } from './sessions.ts';

/** The account and e-mail address for which a link to choose a new password was sent. */
interface PasswordRequest {
  player: number;
  email: string;
}

export function loginCalls(api: Api, pages: Pages, services: Services): void {
  const { store, players, limits } = services;
  const ownerOf = (email: string): number | undefined =>
    store.get<{ id: number }>('SELECT id FROM players WHERE email = ?', email)?.id;
  const passwordOf = (player: number): string | null | undefined =>
    store.get<{ password: string | null }>('SELECT password FROM players WHERE id = ?', player)
      ?.password;

  const endPasswordLinks = (player: number) =>
    store.run(
      "DELETE FROM codes WHERE purpose = 'password' AND json_extract(detail, '$.player') = ?",
      player,
    );

  api.onPublic('POST /api/auth/login', async ({ body, address }) => {
    const email = readEmail(body.email);
    const player = ownerOf(email);
    // Each password has its own counters. Otherwise, others could keep the owner out by guessing,
    // even after the owner has chosen a new password.
    const guessed = `${email} ${player && passwordOf(player)}`;
    const emailHere = `${guessed} ${address}`;
    limits.count('password', { emailHere, email: guessed });
    if (!(await isPasswordOf(services, player, body.password, address)) || !player) {
      throw new Refusal('Adresa de email sau parola nu este corectă.');
    }
    limits.forget('password', 'emailHere', emailHere);
    return { token: players.signIn(player), user: players.user(player) };
  });

  api.on('POST /api/auth/password', async ({ player, body, token, address }) => {
    if (player.guest) throw new Refusal('Creează întâi un cont.');
    const password = readPassword(body.newPassword);
    const { hasPassword } = players.user(player.id);
    if (hasPassword) limits.count('password', { player: player.id });
    else checkRecentSignIn(services, token);
    const hashed = await hashPassword(password, address);
    if (hasPassword) {
      if (!(await isPasswordOf(services, player.id, body.oldPassword, address))) {
        throw new Refusal('Parola actuală nu este corectă.');
      }
      limits.forget('password', 'player', player.id);
    }
    // The session may have ended during the hashing, because the owner of the e-mail address has
    // chosen a new password. Without a previous password, nothing else stops this one.
    if (!players.byToken(token)) throw new Refusal('Sesiune necunoscută.', 401);
    // The page gets a new token, because somebody else may have copied the present one.
    const renewed = store.atomic(() => {
      store.run('UPDATE players SET password = ? WHERE id = ?', hashed, player.id);
      // Links to choose a password stay valid, because only the owner of the address gets them.
      // Otherwise, somebody who registered a foreign address could keep its owner out.
      endSessions(services, player.id);
      return players.signIn(player.id);
    });
    return { token: renewed, user: players.user(player.id) };
  });

  api.onPublic('POST /api/auth/logout', ({ caller, token, body }) => {
    if (caller) endSession(services, caller.id, hash(token));
    for (const mark of list(body.ended)) {
      // Guests' sessions continue, because another open page may use them.
      const session = store.get<{ player: number }>(
        'SELECT player FROM sessions JOIN players ON id = player WHERE token = ? AND NOT guest',
        `${mark}`,
      );
      if (session) endSession(services, session.player, `${mark}`);
      const asked = store.get<{ player: number }>(
        `SELECT json_extract(detail, '$.player') AS player FROM codes
         WHERE code = ? AND purpose = 'password'`,
        `${mark}`,
      );
      if (asked) endPasswordLinks(asked.player);
    }
    return {};
  });

  api.on('POST /api/auth/delete', async ({ player, body, token }) => {
    if (typeof body.confirm !== 'string' || body.confirm.trim() !== 'STERGE') {
      throw new Refusal('Scrie STERGE ca să confirmi.');
    }
    await deleteAccount(services, player.id, () => {
      // A guest may have registered meanwhile, to keep out others who know the guest's session.
      if (!players.byToken(token)) throw needsNewSignIn();
    });
    return {};
  });

  api.onPublic('POST /api/auth/forgot', ({ body }) => {
    const email = readEmail(body.email);
    limits.count('passwordMail', { email });
    const player = ownerOf(email);
    if (player) {
      const asked: PasswordRequest = { player, email };
      const code = issueCode(services, 'password', 60, asked);
      services.mail.send(
        player,
        email,
        'Veskora: alege o parolă nouă',
        `Ai cerut o parolă nouă pentru contul tău de pe Veskora. Apasă pe link ca s-o alegi; merge o oră:
${services.address()}/parola?cod=${code}

Dacă n-ai cerut-o tu, nu trebuie să faci nimic: parola rămâne cea de acum.`,
      );
    }
    return {};
  });

  const FIELDS = `<label class="field">Parola nouă (minim 6 caractere)
    <input class="input" name="password" type="password" autocomplete="new-password" minlength="6" required>
    </label><button class="button">Salvează parola</button>`;
  const tooOld = pageOf('Linkul nu mai este valabil', 'Cere din joc un link nou.');

  /**
   * Returns the player whose password the link may change, or undefined if the link has expired or
   * the account's e-mail address has changed.
   */
  function requesterOf(code: unknown): number | undefined {
    const asked = readCode<PasswordRequest>(services, 'password', code);
    return asked && ownerOf(asked.email) === asked.player ? asked.player : undefined;
  }

  // Somebody else may have made the account with this address. Only the address's owner keeps access
  // after choosing a new password, so sign-ins end whose provider hasn't verified the address. Others end,
  // too, unless it is an address of the provider's own: it may have had another owner at that time.
  const UNCERTAIN_SIGN_INS = `FROM identities WHERE player = ? AND NOT EXISTS
    (SELECT 1 FROM players JOIN provider_emails ON player = id
     WHERE id = identities.player AND players.email = provider_emails.email
       AND (provider, substr(players.email, instr(players.email, '@') + 1)) IN
         (VALUES ('google', 'gmail.com'), ('google', 'googlemail.com'), ('apple', 'icloud.com'),
           ('apple', 'me.com'), ('apple', 'mac.com'), ('apple', 'privaterelay.appleid.com')))`;

  const warnings = (player: number): string[] =>
    store
      .all<{ provider: ProviderId }>(`SELECT provider ${UNCERTAIN_SIGN_INS}`, player)
      .map(
        ({ provider }) =>
          `Apoi „Continuă cu ${PROVIDERS[provider]}” va deschide un cont nou, iar în contul de acum vei intra numai cu parola.`,
      );

  pages.on('GET', '/parola', ({ query }) => {
    const player = requesterOf(query.cod);
    if (!player) return tooOld;
    const lines = ['Cu ea intri de acum în cont.', ...warnings(player)];
    return pageOf('Alege o parolă nouă', lines.join('\n'), FIELDS);
  });
  pages.on('GET', '/parola/gata', () =>
    pageOf('Parola a fost schimbată', 'Întoarce-te la joc și intră în cont cu ea.'),
  );
  pages.on('POST', '/parola', async ({ query, body }) => {
    if (!requesterOf(query.cod)) return tooOld;
    let password: string;
    try {
      password = readPassword(body.password);
    } catch (error) {
      return pageOf('Alege o parolă nouă', (error as Refusal).message, FIELDS);
    }
    const hashed = await hashPassword(password, `${query.cod}`);
    const player = requesterOf(query.cod);
    if (!player) return tooOld;
    store.atomic(() => {
      endPasswordLinks(player);
      store.run('UPDATE players SET password = ? WHERE id = ?', hashed, player);
      store.run(`DELETE ${UNCERTAIN_SIGN_INS}`, player);
      endSessions(services, player);
    });
    // Another page, because the browser's tab keeps the form with the password together with this one.
    return { goTo: '/parola/gata' };
  });
}
