import { fieldOf } from '../base/input.ts';
import { matches } from '../games.ts';
import type { AnyGame, Engine } from './game.ts';

type Variants = Engine & { forVariant?(variant: string): Engine };

/** The match games that these published rules can play, by their ids. */
export function matchGames(published: object): Record<string, AnyGame> {
  const games: Record<string, AnyGame> = {};
  for (const [id, { engine: name, variant }] of matches) {
    const engine = fieldOf(published, name) as Variants | undefined;
    if (engine) games[id] = ((variant && engine.forVariant?.(variant)) || engine).Game;
  }
  return games;
}
