import type { Services } from '../services.ts';
import { type Api, Refusal } from '../web/api.ts';
import { type Pages, pageOf } from '../web/pages.ts';
import { issueCode, readCode, redeemCode } from './codes.ts';
import { deleteAccount } from './delete.ts';
import { readEmail } from './fields.ts';
import { passwordFits, readPassword, sealPassword } from './passwords.ts';
import { endSignIns } from './sign-ins.ts';

interface Row {
  id: number;
  password: string | null;
}

export function loginCalls(api: Api, pages: Pages, services: Services): void {
  const { store, players, limits } = services;

  api.open('POST /api/auth/login', async ({ body, address }) => {
    const email = readEmail(body.email);
    const emailHere = `${email} ${address}`;
    limits.count('password', { emailHere, email });
    const row = store.get<Row>('SELECT id, password FROM players WHERE email = ?', email);
    if (!(await passwordFits(body.password, row?.password ?? null)) || !row) {
      throw new Refusal('Adresa de email sau parola nu este corectă.');
    }
    limits.forget('password', 'emailHere', emailHere);
    return { token: players.signIn(row.id), user: players.user(row.id) };
  });

  api.on('POST /api/auth/password', async ({ player, body, token }) => {
    const row = store.get<Row>('SELECT id, password FROM players WHERE id = ?', player.id);
    if (player.guest) throw new Refusal('Creează întâi un cont.');
    const password = readPassword(body.newPassword);
    if (row?.password) {
      limits.count('password', { player: player.id });
      if (!(await passwordFits(body.oldPassword, row.password))) {
        throw new Refusal('Parola actuală nu este corectă.');
      }
      limits.forget('password', 'player', player.id);
    }
    const sealed = await sealPassword(password);
    store.atomic(() => {
      store.run('UPDATE players SET password = ? WHERE id = ?', sealed, player.id);
      endSignIns(services, player.id, token);
    });
    return { user: players.user(player.id) };
  });

  api.on('POST /api/auth/delete', async ({ player, body }) => {
    if (typeof body.confirm !== 'string' || body.confirm.trim() !== 'STERGE') {
      throw new Refusal('Scrie STERGE ca să confirmi.');
    }
    await deleteAccount(services, player.id);
    return {};
  });

  api.open('POST /api/auth/forgot', ({ body }) => {
    const email = readEmail(body.email);
    limits.count('mail', { email });
    const row = store.get<Row>('SELECT id FROM players WHERE email = ?', email);
    if (row) {
      const code = issueCode(services, 'password', 60, { player: row.id, email });
      services.mail.send(
        row.id,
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

  pages.on('GET', '/parola', ({ query }) =>
    readCode(services, 'password', query.cod)
      ? pageOf('Alege o parolă nouă', 'Cu ea intri de acum în cont.', FIELDS)
      : tooOld,
  );
  pages.on('POST', '/parola', async ({ query, body }) => {
    if (!readCode(services, 'password', query.cod)) return tooOld;
    let password: string;
    try {
      password = readPassword(body.password);
    } catch (error) {
      return pageOf('Alege o parolă nouă', (error as Refusal).message, FIELDS);
    }
    const sealed = await sealPassword(password);
    const asked = redeemCode<{ player: number; email: string }>(services, 'password', query.cod);
    if (!asked) return tooOld;
    store.atomic(() => {
      store.run(
        'UPDATE players SET password = ? WHERE id = ? AND email = ?',
        sealed,
        asked.player,
        asked.email,
      );
      // Whoever else knew the old password is signed out with it.
      endSignIns(services, asked.player);
    });
    return pageOf('Parola a fost schimbată', 'Întoarce-te la joc și intră în cont cu ea.');
  });
}
