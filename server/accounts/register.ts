import type { Services } from '../services.ts';
import { type Api, type Call, Refusal } from '../web/api.ts';
import { hostPage } from '../web/host-site.ts';
import { issueCode, redeemCode } from './codes.ts';
import { readEmail, readName } from './fields.ts';
import { NAMELESS, registerGuest, rewardAccount } from './guests.ts';
import { type Pages, pageOf } from './pages.ts';
import { passwordFits, readPassword, sealPassword } from './passwords.ts';

const DAY_MINUTES = 24 * 60;

interface Confirmation {
  player: number;
  email: string;
  /** The page of the host site to return to. */
  back?: string;
}

/** The address is known to be the player's: pays what waited for that. */
export function confirmEmail(services: Services, player: number): void {
  const bonus = rewardAccount(services, player);
  const { credit } = services.players.profile(player);
  services.live.send(player, 'emailVerified', bonus ? { bonus, credit } : {});
}

/** An account's e-mail address: registering with it, confirming and changing it. */
export function registerCalls(api: Api, pages: Pages, services: Services): void {
  const { store, players, limits } = services;

  function checkFree(email: string, player: number): void {
    if (store.get('SELECT 1 FROM players WHERE email = ? AND id <> ?', email, player)) {
      throw new Refusal('Există deja un cont cu această adresă de email.', 409);
    }
  }

  function sendConfirmation({ player, body }: Call, email: string): void {
    limits.count('mail', { email });
    const back = hostPage(body.back);
    const code = issueCode(services, 'email', 7 * DAY_MINUTES, { player: player.id, email, back });
    services.mail(
      email,
      'Confirmă adresa de email',
      `Apasă pe link ca să confirmi adresa:\n${services.address()}/confirmare?cod=${code}`,
    );
  }

  api.on('POST', '/api/auth/register', async call => {
    const { player, body, token } = call;
    const email = readEmail(body.email);
    const name = body.name ? readName(body.name) : NAMELESS;
    const sealed = await sealPassword(readPassword(body.password));
    store.atomic(() => {
      if (!players.find(player.id)?.guest) throw new Refusal('Ai deja un cont.');
      checkFree(email, player.id);
      registerGuest(services, player.id, name, body.ref);
      store.run(
        'UPDATE players SET email = ?, password = ? WHERE id = ?',
        email,
        sealed,
        player.id,
      );
      sendConfirmation(call, email);
    });
    // The open pages go on with the token they have, so it stays the account's.
    return { token, verifySent: true, user: players.user(player.id) };
  });

  api.on('POST', '/api/auth/verify/resend', call => {
    const { email, emailVerified } = players.user(call.player.id);
    if (!email) throw new Refusal('Contul nu are o adresă de email.');
    if (!emailVerified) sendConfirmation(call, email);
    return { already: emailVerified, email };
  });

  api.on('POST', '/api/account/email', async call => {
    const { player, body } = call;
    const email = readEmail(body.email);
    const row = store.get<{ guest: number; password: string | null }>(
      'SELECT guest, password FROM players WHERE id = ?',
      player.id,
    );
    if (row?.guest) throw new Refusal('Creează întâi un cont.');
    if (row?.password) {
      limits.count('password', { player: player.id });
      if (!(await passwordFits(body.password, row.password))) {
        throw new Refusal('Parola nu este corectă.');
      }
      limits.forget('password', 'player', player.id);
    }
    store.atomic(() => {
      checkFree(email, player.id);
      store.run(
        'UPDATE players SET email = ?, email_verified = 0, rev = rev + 1 WHERE id = ?',
        ...[email, player.id],
      );
      sendConfirmation(call, email);
    });
    return { user: players.user(player.id) };
  });

  pages.on('GET', '/confirmare', ({ query }) => {
    const asked = redeemCode<Confirmation>(services, 'email', query.cod);
    // A link that was sent to an address of before confirms nothing.
    const confirmed =
      asked &&
      store.run(
        'UPDATE players SET email_verified = 1, rev = rev + 1 WHERE id = ? AND email = ?',
        ...[asked.player, asked.email],
      ).changes > 0;
    if (!confirmed) {
      return pageOf('Linkul nu mai este valabil', 'Cere din joc un email nou de confirmare.');
    }
    confirmEmail(services, asked.player);
    if (asked.back) return { goTo: asked.back };
    return pageOf('Adresa a fost confirmată', 'Te poți întoarce la joc. Spor la câștiguri!');
  });
}
