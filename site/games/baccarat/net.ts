/*
 * Connects the page to its baccarat tables: in remote mode through remoteBets, otherwise through
 * demoBets, which runs one engine table per configured row.
 */
import {
  BaccaratEngine,
  type BaccaratRow,
  type BaccaratView,
} from '../../../logic/casino/baccarat.ts';
import { baccaratRows } from '../../../logic/casino/config.ts';
import { VeskProfile } from '../../player/profile.ts';
import { type BetNet, demoBets, remoteBets, type WithEvents } from '../../screens/casino/net.ts';

/**
 * The view of a table together with its events, which the round display reads from ev.
 */
export type View = WithEvents<BaccaratView>;

export function baccaratNet(): BetNet<BaccaratView, BaccaratRow> {
  if (VeskProfile.mode === 'remote') return remoteBets('baccarat');
  const settings = VeskProfile.settings();
  return demoBets('bc', settings.baccarat, hooks =>
    baccaratRows(settings).map(row => new BaccaratEngine.Table(row, hooks)),
  );
}
