import {
  BaccaratEngine,
  type BaccaratLine,
  type BaccaratView,
} from '../../../logic/casino/baccarat.ts';
import { VeskProfile } from '../../player/profile.ts';
import { type BetNet, demoBets, remoteBets, type Shown } from '../../screens/casino/net.ts';

export type View = Shown<BaccaratView>;

export function baccaratNet(): BetNet<BaccaratView, BaccaratLine> {
  if (VeskProfile.mode === 'remote') return remoteBets('baccarat');
  const { baccarat } = VeskProfile.settings();
  const times = { betMs: (baccarat.betSec || 15) * 1000, resultMs: 5000 };
  return demoBets('bc', baccarat, hooks =>
    (baccarat.tables ?? []).map(row => new BaccaratEngine.Table({ ...row, ...times }, hooks)),
  );
}
