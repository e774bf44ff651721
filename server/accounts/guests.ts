import { dayStart } from '../../logic/base/time-zone.ts';
import { hash, nameKey } from '../players.ts';
import type { Services } from '../services.ts';

export const DEFAULT_NAME = 'Jucător';

/** Creates a guest account, which the player uses until registering. */
export function newGuest(services: Services, device: string | null, inviter: unknown): number {
  const { store, ledger, settings, players, now } = services;
  return store.atomic(() => {
    const { id } = store.run(
      `INSERT INTO players (device, made_on, name, name_key, invited_by, created_at, last_seen)
       VALUES (?, ?, ?, ?, ?, ?, ?)`,
      device,
      device,
      DEFAULT_NAME,
      nameKey(DEFAULT_NAME),
      players.find(Number(inviter))?.id ?? null,
      now(),
      now(),
    );
    ledger.give(id, 'start', settings.all().startCredit);
    return id;
  });
}

/**
 * Turns a guest account into a registered one with the same credit. The device id no longer opens
 * it, so other users of the device have no access.
 */
export function registerGuest(
  services: Services,
  player: number,
  name: string,
  inviter: unknown,
): void {
  const { store, players } = services;
  store.run(
    `UPDATE players SET guest = 0, device = NULL, reg_bonus_pending = 1,
     invited_by = coalesce(invited_by, nullif(?, id)) WHERE id = ?`,
    players.find(Number(inviter))?.id ?? null,
    player,
  );
  players.rename(player, name);
}

/**
 * Pays the registration bonus and, if it is due, the bonus for the player who sent the invitation.
 * Returns the registration bonus, or 0 if it was already paid.
 */
export function rewardAccount(services: Services, player: number): number {
  const { store, ledger, settings } = services;
  return store.atomic(() => {
    const { changes } = store.run(
      'UPDATE players SET reg_bonus_pending = 0 WHERE id = ? AND reg_bonus_pending = 1',
      player,
    );
    if (!changes) return 0;
    const amount = settings.all().promo.regBonus;
    ledger.give(player, 'reg_bonus', amount);
    rewardInviter(services, player);
    return amount;
  });
}

/**
 * Returns hashes of the player's device, e-mail address and linked sign-ins. They recognise the
 * owner of a deleted account, without storing who it was.
 */
function identityHashes({ store }: Services, player: number): string[] {
  const { made_on, email } = store.get<{ made_on: string | null; email: string | null }>(
    'SELECT made_on, email FROM players WHERE id = ?',
    player,
  )!;
  const linked = store.all<{ provider: string; subject: string }>(
    'SELECT provider, subject FROM identities WHERE player = ?',
    player,
  );
  const signs = linked.map(({ provider, subject }) => `${provider} ${subject}`);
  return [made_on, email, ...signs].flatMap(sign => (sign ? hash(sign) : []));
}

function rewardInviter(services: Services, player: number): void {
  const { store, ledger, settings, players, live, notices, now } = services;
  const row = store.get<{ invited_by: number | null; made_on: string | null }>(
    'SELECT invited_by, made_on FROM players WHERE id = ?',
    player,
  );
  const inviter = players.find(row?.invited_by ?? 0);
  if (!row || !inviter || inviter.id === player) return;
  // A second account created on the same device doesn't count as an invited friend.
  const known = store.get(
    'SELECT 1 FROM players WHERE made_on = ? AND id <> ? AND (guest = 0 OR id = ?)',
    row.made_on,
    player,
    inviter.id,
  );
  const marks = identityHashes(services, player);
  const before = marks.some(mark => store.get('SELECT 1 FROM invited WHERE mark = ?', mark));
  const { refBonus, refMaxDay } = settings.all().promo;
  const today = store.get<{ n: number }>(
    "SELECT count(*) AS n FROM ledger WHERE player = ? AND kind = 'ref_bonus' AND game IS NULL AND at >= ?",
    inviter.id,
    dayStart(now()),
  );
  if (known || before || (refMaxDay > 0 && (today?.n ?? 0) >= refMaxDay)) return;
  const { name } = players.profile(player);
  for (const mark of marks) store.run('INSERT INTO invited VALUES (?)', mark);
  ledger.change(inviter.id, ({ prof, entry }) => {
    prof.credit += refBonus;
    entry('ref_bonus', refBonus, { note: name, round: `${player}` });
  });
  const { credit } = players.profile(inviter.id);
  live.send(inviter.id, 'refBonus', { credit, name, amount: refBonus });
  notices.add(inviter.id, 'ref', player, { amount: refBonus });
}
