import { unwatchFile, watchFile } from 'node:fs';
import { join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { list, record } from '../logic/base/input.ts';
import type { Announcement } from '../logic/portal/account.ts';
import { readConfigFile } from './config-syntax.ts';
import { checkExternalServices } from './external-services.ts';
import { replaceAds } from './lobby/ads.ts';
import type { Services } from './services.ts';

// Reads the configuration files that the operator puts into the data folder, at the start and
// whenever they change. If a file contains an error, the values applied before stay in force.

type ApplyFile = (content: unknown, before: unknown) => void;

const CHECK_INTERVAL_MS = 500;

/** `address` is the portal's public URL, if it is configured. */
export function watchConfigFiles(
  folder: string,
  services: Services,
  address?: string,
): { close(): void } {
  const { store, keyValues, settings } = services;
  const files: Record<string, ApplyFile> = {
    'settings.json': content => {
      const replaced = settings.replaceOperatorSettings(fields(content));
      if (replaced.length > 0) {
        console.error(
          `settings.json: An earlier version accepted values that are no longer valid.\n${replaced.join('\n')}`,
        );
      }
    },
    'announcements.json': content => applyAnnouncements(services, content),
    'players.json': (content, before) => applyPlayers(services, fields(content), record(before)),
    'ads.json': content => replaceAds(services, entries(content)),
    // `services.external` reads the saved file.
    'services.json': content => {
      checkExternalServices(fields(content));
      if (fields(content).mail && !address) {
        console.error(
          "services.json: Players may be unable to open the links in e-mails, because they lead to the address on which the portal listens. Set APP_SERVER to the portal's public address.",
        );
      }
    },
  };

  /**
   * Files to apply again even if they are unchanged. At the start, these are all files, because an
   * updated portal may accept other values than before; later, files that were rejected because of
   * errors.
   */
  const toApplyAgain = new Set(Object.keys(files));

  function applyIfChanged(name: string, apply: ApplyFile): void {
    try {
      const before = keyValues.read(name) ?? null;
      const content = readConfigFile(join(folder, name));
      const same = JSON.stringify(content) === JSON.stringify(before);
      if (same && (content === null || !toApplyAgain.has(name))) return;
      store.atomic(() => {
        apply(content, before);
        keyValues.write(name, content);
      });
      toApplyAgain.delete(name);
      console.log(
        content === null ? `${name} was removed and no longer applies.` : `${name} was applied.`,
      );
    } catch (error) {
      toApplyAgain.add(name);
      const faults = (error as Error).message;
      console.error(
        `${name}: ${faults}\nNothing in this file was applied. The previous values stay in use.`,
      );
    }
  }

  const watched = Object.entries(files).map(([name, apply]) => {
    const file = join(folder, name);
    applyIfChanged(name, apply);
    watchFile(file, { interval: CHECK_INTERVAL_MS, persistent: false }, () =>
      applyIfChanged(name, apply),
    );
    return file;
  });
  return {
    close() {
      for (const file of watched) unwatchFile(file);
    },
  };
}

/**
 * Returns the content of a file that must contain an object, or an empty object if the file doesn't
 * exist.
 */
function fields(content: unknown): Record<string, unknown> {
  if (content !== null && record(content) !== content)
    throw new Error('The file must begin with { and end with }.');
  return record(content);
}

function entries(content: unknown): unknown[] {
  if (content !== null && !Array.isArray(content))
    throw new Error('The file must begin with [ and end with ].');
  return list(content);
}

const isText = (value: unknown): value is string =>
  typeof value === 'string' && value.trim() !== '';

/** Saves the announcements in the order of the file, and sends the new ones to all open pages. */
function applyAnnouncements({ keyValues, live, now }: Services, content: unknown): void {
  const before = list(keyValues.read('announcements')) as Announcement[];
  const added: Announcement[] = [];
  const all = entries(content).map((entry, i) => {
    const { title, body, ...more } = record(entry);
    if (!isText(title) || !isText(body) || Object.keys(more).length > 0) {
      throw new Error(
        `Announcement ${i + 1} must contain a "title" and a "body" that aren't empty, and nothing else.`,
      );
    }
    const known = before.find(each => each.title === title && each.body === body);
    const announcement = known ?? { id: now() + i, title, body };
    if (!known) added.push(announcement);
    return announcement;
  });
  keyValues.write('announcements', all);
  for (const each of added) live.sendAll('announcement', each);
}

/**
 * Applies the bans and admin roles in players.json. Players removed from the file become ordinary
 * players again. Entries for players that don't exist are logged and skipped.
 */
function applyPlayers(
  services: Services,
  content: Record<string, unknown>,
  before: Record<string, unknown>,
): void {
  const wrong = Object.keys(content).find(code => !/^[1-9]\d*$/.test(code));
  if (wrong !== undefined) {
    throw new Error(
      `"${wrong}" is no friend code. Write the ID as the player's profile window shows it, like "2000".`,
    );
  }
  const entries = byPlayer(content);
  const applied = byPlayer(before);
  for (const id of new Set([...applied.keys(), ...entries.keys()])) {
    const entry = entries.get(id) ?? {};
    const { banned: reason = null, role = 'player', ...more } = record(entry);
    if (
      record(entry) !== entry ||
      (reason !== null && !isText(reason)) ||
      (role !== 'player' && role !== 'admin') ||
      Object.keys(more).length > 0
    ) {
      throw new Error(
        `The entry of player ${id} can't be used. To ban the player, write "banned": "the reason"; to lift the ban, remove "banned". Apart from that, it may only contain "role": "admin".`,
      );
    }
    const player = services.players.find(id);
    if (!player) {
      if (entries.has(id))
        console.error(`players.json: There is no player with the friend code ${id}.`);
      continue;
    }
    if (!isDeepStrictEqual(entries.get(id), applied.get(id))) {
      services.store.run('UPDATE players SET role = ? WHERE id = ?', role, id);
      ban(services, id, reason);
    } else if (player.role !== role || player.banned !== reason) {
      // The entry may be meant for somebody else, for example if the friend code was mistyped.
      console.error(
        `players.json: The entry of player ${id} is older than this player, so it doesn't apply. To apply it, remove it, save the file, and add it again.`,
      );
    }
  }
}

/**
 * Returns the entries by friend code. Earlier versions accepted codes like "2.000", and applied
 * those entries to player 2.
 */
const byPlayer = (entries: Record<string, unknown>): Map<number, unknown> =>
  new Map(Object.entries(entries).map(([code, entry]) => [Number(code), entry]));

/** Bans the player; if the reason is null, lifts the ban. */
export function ban({ store, live }: Services, player: number, reason: string | null): void {
  store.run('UPDATE players SET banned = ? WHERE id = ?', reason, player);
  if (reason === null) return;
  live.send(player, 'banned', { reason });
  // Disconnects the banned player, so that the others at the table needn't wait for this player's
  // turn.
  store.whenSafe(() => live.drop(player));
}
