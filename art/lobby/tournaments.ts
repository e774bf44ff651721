import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import type { Work } from '../work.ts';

const PUBLIC = join(import.meta.dirname, '../../public');

/** Lobby cards that show the table of a game. */
const cards: Record<string, string> = {
  remi: 'carduri/remi',
  remi_tabla: 'carduri/remi_tabla',
  sah: 'carduri/sah',
  table: 'menu/char_table',
};

/** Pictures of the game tables for the tournament lobbies, cut from lobby cards. */
export const tournaments: Work[] = Object.entries(cards).map(([game, card]) => ({
  to: `public/games/turnee/img/${game}-masa.webp`,
  from: 'lobby/tournaments.ts',
  make: async file => {
    const table = sharp(join(PUBLIC, `assets/${card}.webp`))
      .resize({ width: 400, height: 300, position: 'centre' })
      .webp({ quality: 80 });
    writeFileSync(file, await table.toBuffer());
  },
}));
