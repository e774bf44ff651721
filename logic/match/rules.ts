import { own } from '../base/input.ts';
import type { AnyGame, Engine } from './game.ts';

/** Whose rules each match game plays by, under the name that logic/ publishes. */
const RULES: Record<string, string> = {
  arena: 'ArenaEngine',
  avioane: 'AvioaneEngine',
  biliard: 'BiliardEngine',
  bingo: 'BingoEngine',
  fazan: 'FazanEngine',
  filcai: 'FilcaiEngine',
  moara: 'MoaraEngine',
  navala: 'NavalaEngine',
  nutesupara: 'NuTeSuparaEngine',
  remi: 'RemiEngine',
  remi101: 'Remi101Engine',
  remi_cob: 'RemiEngine',
  remi_tabla: 'RemiEngine',
  remiro: 'RemiEngine',
  s66: 'S66Engine',
  sah: 'SahEngine',
  septica: 'SepticaEngine',
  septicaro: 'SepticaRoEngine',
  snooker: 'SnookerEngine',
  table: 'TableEngine',
  table_ro: 'TableEngine',
  whist: 'WhistEngine',
};

const VARIANTS: Record<string, string> = { remi_cob: 'cob', remi_tabla: 'tabla', remiro: 'ro' };

type Variants = Engine & { forVariant?(variant: string): Engine };

/** The match games that these published rules can play, by their ids. */
export function matchGames(published: object): Record<string, AnyGame> {
  const games: Record<string, AnyGame> = {};
  for (const [id, name] of Object.entries(RULES)) {
    const engine = own(published, name) as Variants | undefined;
    const variant = VARIANTS[id] && engine?.forVariant?.(VARIANTS[id]);
    if (engine) games[id] = (variant || engine).Game;
  }
  return games;
}
