import { config } from './config.ts';
import { hint } from './message.ts';
import { play } from './sounds.ts';
import { S } from './state.ts';
import { canHold, showState } from './view.ts';

/** Thumbs that rest on a reel move a little. A finger that moves further than this swipes. */
const SWIPE_PX = 30;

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

/** Toggles the hold of a reel as soon as it is pressed. If the press becomes a swipe, undoes it. */
export function pressReel(reel: number, press?: PointerEvent): void {
  const { grid } = S;
  const before = S.held[reel];
  toggleHold(reel);
  if (!press || S.held[reel] === before) return;

  const end = new AbortController();
  const box = press.currentTarget as Element;
  /** Returns whether the press is still a tap. A mouse may move while it stays on the reel. */
  const isTap = ({ target, clientX, clientY }: PointerEvent): boolean =>
    press.pointerType === 'mouse'
      ? box.contains(target as Node)
      : Math.hypot(clientX - press.clientX, clientY - press.clientY) <= SWIPE_PX;
  const follow = (event: PointerEvent): void => {
    const { type, pointerId } = event;
    if (pointerId !== press.pointerId || (type === 'pointermove' && isTap(event))) return;
    end.abort();
    // A new grid means that another thumb has pressed START meanwhile: the hold was for that spin.
    if (type !== 'pointerup' && S.grid === grid) toggleHold(reel);
  };
  // The browser cancels the press if it scrolls the page with this finger.
  for (const type of ['pointermove', 'pointerup', 'pointercancel'] as const)
    addEventListener(type, follow, { signal: end.signal });
}
