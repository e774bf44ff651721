import { config } from './config.ts';
import { hint } from './message.ts';
import { play } from './sounds.ts';
import { S } from './state.ts';
import { canHold, showState } from './view.ts';

/** Holds a reel in place for the next spin, or releases it. */
export function toggleHold(reel: number): void {
  if (!canHold()) return;
  const count = S.held.filter(Boolean).length;
  if (!S.held[reel] && count >= config.maxHold) {
    hint(`Poți bloca maxim ${config.maxHold} role.`);
    return;
  }
  S.held[reel] = !S.held[reel];
  play('insert_coin', true);
  const held = count + (S.held[reel] ? 1 : -1);
  if (held === 0) hint('Atinge rolele pe care vrei să le blochezi (HOLD)');
  else if (held === 1) hint('1 rolă blocată pentru rotirea următoare');
  else hint(`${held} role blocate pentru rotirea următoare`);
  showState();
}
