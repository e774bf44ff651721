import type { RouletteLine, RouletteView } from '../../../logic/casino/roulette.ts';
import { RouletteEngine } from '../../../logic/casino/roulette.ts';
import { VeskProfile } from '../../player/profile.ts';
import { type BetNet, demoBets, remoteBets, type Shown } from '../../screens/casino/net.ts';
import { rules } from './rules.ts';

export type View = Shown<RouletteView>;

/** The tables of this wheel: on the game server, or for the player alone in demo mode. */
export function rouletteNet(): BetNet<RouletteView, RouletteLine> {
  if (VeskProfile.mode === 'remote') return remoteBets('roulette');
  const { roulette } = VeskProfile.settings();
  const { variant } = rules;
  const rows = (variant === 'us' ? roulette.usTables : roulette.tables) ?? [];
  const late = Number(roulette.lateSec ?? 4);
  const times = {
    betMs: (roulette.betSec || 20) * 1000,
    spinMs: 8000,
    lateMs: Number.isNaN(late) ? undefined : Math.min(Math.max(late, 0), 5) * 1000,
    resultMs: 5000,
  };
  return demoBets('rl', roulette, hooks =>
    rows.map(row => new RouletteEngine.Table({ ...row, ...times, variant }, hooks)),
  );
}
