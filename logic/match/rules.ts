import { fieldOf } from '../base/input.ts';
import { matches } from '../games.ts';
import type { AnyGame, Engine } from './game.ts';

type Variants = Engine & { forVariant?(variant: string): Engine };

/** Returns the rules of all match games that are found among the published names, by game id. */
export function matchGames(published: object): Record<string, AnyGame> {
  const games: Record<string, AnyGame> = {};
  for (const [id, { engine: name, variant }] of matches) {
    const engine = fieldOf(published, name) as Variants | undefined;
    if (engine) games[id] = ((variant && engine.forVariant?.(variant)) || engine).Game;
  }
  return games;
}
