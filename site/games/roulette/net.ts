import { rouletteRows } from '../../../logic/casino/config.ts';
import type { RouletteRow, RouletteView } from '../../../logic/casino/roulette.ts';
import { RouletteEngine } from '../../../logic/casino/roulette.ts';
import { VeskProfile } from '../../player/profile.ts';
import { type BetNet, demoBets, remoteBets, type WithEvents } from '../../screens/casino/net.ts';
import { rules } from './rules.ts';

export type View = WithEvents<RouletteView>;

/**
 * Connects to the tables of this page's wheel: on the game server or, in demo mode, in the page
 * itself.
 */
export function rouletteNet(): BetNet<RouletteView, RouletteRow> {
  if (VeskProfile.mode === 'remote') return remoteBets('roulette');
  const settings = VeskProfile.settings();
  const rows = rouletteRows(settings).filter(({ variant }) => variant === rules.variant);
  return demoBets('rl', settings.roulette, hooks =>
    rows.map(row => new RouletteEngine.Table(row, hooks)),
  );
}
