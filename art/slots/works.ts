import { readdirSync } from 'node:fs';
import type { Poster } from '../../site/lobby/poster.ts';
import { compress } from '../compress.ts';
import { slotCard } from '../lobby/slot-card.ts';
import type { Sheet } from '../relief/canvas.ts';
import type { Game } from '../relief/game.ts';
import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { drawBackground, drawPicture, drawReelFrame, drawSymbolPicture } from './draw.ts';

// Each slot machine has a data file in this folder, named after the game.

const KB = 1024;
const NOT_GAMES = ['draw', 'works'];

const ids = readdirSync(import.meta.dirname)
  .filter(file => /^\w+\.ts$/.test(file))
  .map(file => file.replace('.ts', ''))
  .filter(id => !NOT_GAMES.includes(id));

function pictures(id: string, game: Game): Work[] {
  const picture = (name: string, draw: () => Promise<Sheet>, most: number, quality?: number) => ({
    to: `public/games/${id}/assets/img/${name}.webp`,
    from: `slots/${id}.ts`,
    make: async (file: string) => save(await draw(), file, most, quality),
  });
  const { file } = game.frame;
  return [
    ...Object.entries({ ...game.symbols, ...game.extras }).map(([name, symbol]) =>
      picture(name, () => drawSymbolPicture(game, symbol), 25 * KB),
    ),
    picture('bg', () => drawBackground(game), 220 * KB, 84),
    ...(file ? [picture(file, () => drawReelFrame(game), 220 * KB, 84)] : []),
    ...Object.entries(game.pictures ?? {}).map(([name, part]) =>
      picture(name, () => drawPicture(part), 220 * KB, 84),
    ),
  ];
}

/** Returns the lobby card of a slot machine. The game's poster determines the file name. */
const card = (id: string, game: Game, { picture = `menu/char_${id}` }: Poster): Work => ({
  to: `public/assets/${picture}.webp`,
  from: ['lobby/slot-card.ts', `slots/${id}.ts`],
  async make(file) {
    save(await slotCard(game, id), file, 45 * KB);
    await compress(file);
  },
});

async function worksOf(id: string): Promise<Work[]> {
  const { game }: { game: Game } = await import(`./${id}.ts`);
  const { poster }: { poster: Poster } = await import(`../../site/games/${id}/poster.ts`);
  return [...pictures(id, game), card(id, game, poster)];
}

export const slots: Work[] = (await Promise.all(ids.map(worksOf))).flat();
