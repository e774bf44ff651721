import { Refusal } from '../../logic/base/error.ts';
import type { Player } from '../players.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { hostPage } from '../web/host-site.ts';
import { type Pages, pageOf } from '../web/pages.ts';
import { issueCode, readCode } from './codes.ts';
import { readEmail, readName } from './fields.ts';
import { DEFAULT_NAME, registerGuest, rewardAccount } from './guests.ts';
import { hashPassword, isPasswordOf, readPassword } from './passwords.ts';
import { checkRecentSignIn, endSessions } from './sessions.ts';

const DAY_MINUTES = 24 * 60;

interface Confirmation {
  player: number;
  email: string;
  /** The page of the host site to which the player returns. */
  back?: string;
}

const bonusOf = ({ settings }: Services): string =>
  settings.all().promo.regBonus.toLocaleString('ro-RO');

/** Pays the bonuses for a confirmed e-mail address, and notifies the player's open pages. */
export function confirmEmail(services: Services, player: number): void {
  const bonus = rewardAccount(services, player);
  const { credit } = services.players.profile(player);
  services.live.send(player, 'emailVerified', bonus ? { bonus, credit } : {});
}

/**
 * Registers the calls and pages with which players register, and confirm or change their e-mail
 * address.
 */
export function registrationCalls(api: Api, pages: Pages, services: Services): void {
  const { store, players, limits } = services;

  function checkFree(email: string, player: number): void {
    if (store.get('SELECT 1 FROM players WHERE email = ? AND id <> ?', email, player)) {
      throw new Refusal('Există deja un cont cu această adresă de email.', 409);
    }
  }

  function sendConfirmation(player: Player, email: string, wayBack: unknown): void {
    limits.count('mail', { player: player.id, email });
    const back = hostPage(wayBack);
    const code = issueCode(services, 'email', 7 * DAY_MINUTES, { player: player.id, email, back });
    const { name, regBonusPending } = players.user(player.id);
    const waits = regBonusPending ? ` și primești ${bonusOf(services)} de puncte bonus` : '';
    // Mail programs make a link of a name such as "site.ro". Anybody can register this address.
    const greeted = name.replace(/[.․．。｡:/](?=[\p{L}\p{M}\p{N}/])/gu, '$& ');
    services.mail.send(
      player.id,
      email,
      'Veskora: confirmă adresa de email',
      `Salut, ${greeted}!

Apasă pe link ca să confirmi adresa contului tău de pe Veskora${waits}. Linkul merge 7 zile:
${services.address()}/confirmare?cod=${code}

Dacă n-ai făcut tu acest cont, nu trebuie să faci nimic.`,
    );
  }

  api.on('POST /api/auth/register', async ({ player, body, address }) => {
    const email = readEmail(body.email);
    const name = body.name ? readName(body.name) : DEFAULT_NAME;
    const hashed = await hashPassword(readPassword(body.password), address);
    // The page gets a new token: an earlier user of the same browser may have copied the guest's.
    const token = store.atomic(() => {
      if (!players.find(player.id)?.guest) throw new Refusal('Ai deja un cont.');
      checkFree(email, player.id);
      registerGuest(services, player.id, name, body.ref);
      store.run(
        'UPDATE players SET email = ?, password = ? WHERE id = ?',
        email,
        hashed,
        player.id,
      );
      endSessions(services, player.id);
      sendConfirmation(player, email, body.back);
      return players.signIn(player.id);
    });
    return { token, verifySent: true, user: players.user(player.id) };
  });

  api.on('POST /api/auth/verify/resend', ({ player, body }) => {
    const { email, emailVerified } = players.user(player.id);
    if (!email) throw new Refusal('Contul nu are o adresă de email.');
    if (!emailVerified) sendConfirmation(player, email, body.back);
    return { already: emailVerified, email };
  });

  api.on('POST /api/account/email', async ({ player, body, address, token }) => {
    const email = readEmail(body.email);
    if (player.guest) throw new Refusal('Creează întâi un cont.');
    if (players.user(player.id).hasPassword) {
      limits.count('password', { player: player.id });
      if (!(await isPasswordOf(services, player.id, body.password, address))) {
        throw new Refusal('Parola nu este corectă.');
      }
      limits.forget('password', 'player', player.id);
    } else checkRecentSignIn(services, token);
    store.atomic(() => {
      checkFree(email, player.id);
      store.run(
        'UPDATE players SET email = ?, email_verified = 0, rev = rev + 1 WHERE id = ?',
        email,
        player.id,
      );
      sendConfirmation(player, email, body.back);
    });
    return { user: players.user(player.id) };
  });

  pages.on('GET', '/confirmare', ({ query }) => {
    // The code can be used again, because mail programs open links in advance and players may click
    // twice.
    const asked = readCode<Confirmation>(services, 'email', query.cod);
    const user = asked && players.find(asked.player) && players.user(asked.player);
    // The link is no longer valid if the account has a different e-mail address now.
    if (!user || user.email !== asked.email) {
      return pageOf('Linkul nu mai este valabil', 'Cere din joc un email nou de confirmare.');
    }
    if (!user.emailVerified) {
      store.run('UPDATE players SET email_verified = 1, rev = rev + 1 WHERE id = ?', user.id);
      confirmEmail(services, user.id);
    }
    if (asked.back) return { goTo: asked.back };
    const paid = user.regBonusPending ? `Ai primit ${bonusOf(services)} de puncte bonus. ` : '';
    return pageOf('Adresa a fost confirmată', `${paid}Te poți întoarce la joc. Spor la câștiguri!`);
  });
}
