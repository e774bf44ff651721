import type { FastifyInstance } from 'fastify';
import { Refusal } from '../../logic/base/error.ts';
import { list, record, whole } from '../../logic/base/input.ts';
import { confirmEmail } from '../accounts/register.ts';
import { ban } from '../config-files.ts';
import { replaceAds } from '../lobby/ads.ts';
import type { Services } from '../services.ts';
import { isFromHere } from '../web/address.ts';

// Test endpoints that change the clock, credit, settings and so on. They exist only if they are
// enabled, and accept only requests from this machine.

export interface Clock {
  now(): number;
  /** Sets the current time; the clock continues from there. */
  set(at: number): void;
}

export function openClock(source: () => number): Clock {
  let ahead = 0;
  return {
    now: () => source() + ahead,
    set(at) {
      ahead = at - source();
    },
  };
}

interface PlannedFailure {
  /** The delay or error applies to the next call whose URL contains this text. */
  path: string;
  delay: number;
  status?: number;
  code?: string;
  error?: string;
}

export function openDoor(app: FastifyInstance, services: Services, clock: Clock): void {
  const { store, ledger, players, settings, keyValues, live } = services;
  const plannedFailures: PlannedFailure[] = [];

  app.addHook('onRequest', async request => {
    const next = plannedFailures.findIndex(({ path }) => request.url.includes(path));
    if (next < 0 || !request.url.startsWith('/api/') || request.method === 'OPTIONS') return;
    const [{ delay, status, code, error = '' }] = plannedFailures.splice(next, 1);
    await new Promise(resolve => setTimeout(resolve, delay));
    if (status) throw new Refusal(error, status, code);
  });

  const on = (name: string, act: (body: Record<string, unknown>) => unknown): void => {
    app.post(`/door/${name}`, async request => {
      // Rejects requests from pages of other sites. Browsers let such pages send JSON only after a
      // preflight request, and the server doesn't allow any for these endpoints.
      const json = request.headers['content-type']?.startsWith('application/json');
      if (!json || !isFromHere(request)) {
        throw new Refusal('Ușa este închisă.', 403);
      }
      return act(record(request.body)) ?? {};
    });
  };
  const playerIn = ({ player }: Record<string, unknown>): number => {
    const found = players.find(Number(player));
    if (!found) throw new Refusal('Jucător inexistent.', 404);
    return found.id;
  };

  /** Changes a player: { player, credit?, level?, spins?, played?, role?, message? } */
  on('player', body => {
    const player = playerIn(body);
    if (body.role === 'admin' || body.role === 'player') {
      store.run('UPDATE players SET role = ? WHERE id = ?', body.role, player);
    }
    ledger.change(player, ({ prof, entry }) => {
      const credit = whole(body.credit, 0) ?? prof.credit;
      entry('gift', credit - prof.credit);
      prof.credit = credit;
      prof.level = whole(body.level, 1) ?? prof.level;
      prof.spins = whole(body.spins, 0) ?? prof.spins;
      prof.played = whole(body.played, 0) ?? prof.played;
    });
    if (typeof body.message === 'string') {
      live.send(player, 'profile', { ...players.profile(player), message: body.message });
    }
    return { profile: players.profile(player) };
  });

  /** Sets the clock: { at } in milliseconds, or { by } to move it forward. */
  on('clock', ({ at, by }) => {
    clock.set(whole(at) ?? clock.now() + (whole(by) ?? 0));
    return { now: clock.now() };
  });

  on('settings', part => settings.save(part));

  /** Posts an announcement: { title, body } */
  on('announcement', ({ title, body }) => {
    const announcements = (keyValues.read('announcements') ?? []) as object[];
    const added = { id: clock.now(), title: String(title), body: String(body) };
    keyValues.write('announcements', [added, ...announcements]);
    live.sendAll('announcement', added);
    return added;
  });

  /** Bans a player: { player, reason }. Without a reason, lifts the ban. */
  on('ban', body => {
    ban(services, playerIn(body), typeof body.reason === 'string' ? body.reason : null);
  });

  /** Confirms a player's e-mail address, like the link in the e-mail: { player } */
  on('confirm', body => {
    const player = playerIn(body);
    store.run('UPDATE players SET email_verified = 1, rev = rev + 1 WHERE id = ?', player);
    confirmEmail(services, player);
  });

  /**
   * Delays the next call whose URL contains `path`, or makes it fail: { path?, delay?, status?,
   * code?, error? }
   */
  on('upset', ({ path, delay, status, code, error }) => {
    plannedFailures.push({
      path: String(path ?? ''),
      delay: whole(delay, 0) ?? 0,
      status: whole(status, 400, 599),
      code: typeof code === 'string' ? code : undefined,
      error: typeof error === 'string' ? error : undefined,
    });
  });

  /** Replaces all ads: { ads: [{ placement, kind, img?, code?, url?, weight? }] } */
  on('ads', ({ ads }) => replaceAds(services, list(ads)));
}
