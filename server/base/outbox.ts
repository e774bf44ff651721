import { existsSync, mkdirSync, readdirSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Saves messages to players as files that only the portal's own user can read. */
export interface Outbox {
  /** Returns the name of the new file. */
  put(player: number, ending: string, text: string): string;
  /** Returns the names of all files with this ending, the newest first. */
  names(ending: string): string[];
  /** Deletes all messages to this player. */
  forget(player: number): void;
}

export function openOutbox(folder: string, keptMs: number, now: () => number): Outbox {
  let written = 0;
  // Messages are written to a temporary file and then moved into the folder, because a program that
  // sends each new file at once must not find an incomplete one.
  const beside = `${folder}.part`;
  const inside = join(folder, '.part');
  // After a crash, a temporary file may still contain a message.
  for (const part of [beside, inside]) rmSync(part, { force: true });

  function writeVia(part: string, name: string, text: string): void {
    try {
      writeFileSync(part, text, { mode: 0o600 });
      renameSync(part, join(folder, name));
    } finally {
      rmSync(part, { force: true });
    }
  }

  /**
   * Deletes the messages for which `isOver` returns true. File names consist of time, number and
   * player id.
   */
  function clear(isOver: (at: number, player: number) => boolean): void {
    for (const name of readdirSync(folder)) {
      const [at, , player] = name.split(/[-.]/).map(Number);
      if (isOver(at, player)) rmSync(join(folder, name), { force: true });
    }
  }

  const clearExpired = (): void => clear(at => at < now() - keptMs);

  return {
    put(player, ending, text) {
      mkdirSync(folder, { recursive: true, mode: 0o700 });
      clearExpired();
      const name = `${now()}-${++written}-${player}.${ending}`;
      try {
        writeVia(beside, name, text);
      } catch (error) {
        // The folder may be a link to another disk, and files can't be renamed across disks.
        if ((error as NodeJS.ErrnoException).code !== 'EXDEV') throw error;
        writeVia(inside, name, text);
      }
      return name;
    },
    names(ending) {
      if (!existsSync(folder)) return [];
      clearExpired();
      return readdirSync(folder)
        .filter(name => /^\d/.test(name) && name.endsWith(`.${ending}`))
        .sort()
        .reverse();
    },
    forget(player) {
      mkdirSync(folder, { recursive: true, mode: 0o700 });
      clear((_, owner) => owner === player);
    },
  };
}
