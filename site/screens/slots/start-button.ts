import { need } from '../../base/dom.ts';
import { repeatedPress } from '../../base/noticed.ts';
import { autoOff } from './auto.ts';
import { collect } from './collect.ts';
import { config } from './config.ts';
import { spin, startAuto } from './game-flow.ts';
import { msg } from './message.ts';
import { stopAll } from './reels.ts';
import { S } from './state.ts';
import { showState, startAction } from './view.ts';

// START starts a spin, stops the reels, collects a win or ends auto-play. Holding it down starts
// auto-play.

/**
 * Only quicker presses count as a double click: the reels stop about 0.1 s after STOP, and a player
 * may press START 0.2 s later.
 */
const isRepeated = repeatedPress(310);

export function startTap({ timeStamp }: Event): void {
  // The second press of a double click on STOP must not buy another spin, even if the first one
  // came too late to stop the reels.
  const repeated = isRepeated(timeStamp);
  if (S.celebrating) return;
  if (S.auto) stopAuto();
  else if (S.phase === 'spinning') stopAll();
  else if (S.inFS || repeated || !startAction.isNoticed(timeStamp)) return;
  else if (S.phase === 'showing') collect();
  else void spin();
}

function stopAuto(): void {
  autoOff();
  msg('AUTO oprit.');
  if (S.phase === 'spinning') stopAll();
  showState();
}

export function autoTap(): void {
  if (S.auto) stopAuto();
  else if (!S.celebrating && S.phase !== 'gamble' && !S.inFS)
    startAuto('AUTO SPIN pornit · atinge START sau AUTO ca să oprești');
}

/** Fingers slip a little while they tap. */
const SLIP_PX = 15;

export function wireStart(): void {
  const button = need<HTMLButtonElement>('btnStart');
  /** The presses that began on the button, by `pointerId`. */
  const presses = new Map<number, PointerEvent>();
  /** Returns whether the press began elsewhere or has slid away, which cancels it. */
  const isAway = ({ pointerId, clientX, clientY }: PointerEvent): boolean => {
    const began = presses.get(pointerId);
    if (!began) return true;
    const moved = Math.hypot(clientX - began.clientX, clientY - began.clientY);
    return moved > SLIP_PX && !button.contains(document.elementFromPoint(clientX, clientY));
  };
  let timer: ReturnType<typeof setTimeout> | undefined;
  let long = false;
  const release = () => {
    clearTimeout(timer);
    button.classList.remove('charging');
  };

  button.style.setProperty('--charge', `${config.autoHoldMs}ms`);
  // Only the main button of the mouse counts.
  button.addEventListener('pointerdown', event => {
    long = false;
    if (event.button !== 0) return;
    presses.set(event.pointerId, event);
    if (button.disabled || S.auto || S.phase === 'spinning' || S.inFS || S.celebrating) return;
    release(); // otherwise, the timer of another finger on the button would go on
    button.classList.add('charging');
    timer = setTimeout(() => {
      long = true;
      release();
      startAuto('AUTO SPIN pornit · atinge START ca să oprești');
    }, config.autoHoldMs);
  });
  button.addEventListener('pointerup', event => {
    release();
    if (event.button === 0 && !long && !button.disabled && !isAway(event)) startTap(event);
  });
  button.addEventListener('pointermove', event => isAway(event) && release());
  for (const event of ['pointerleave', 'pointercancel']) button.addEventListener(event, release);
  // A mouse may be released beside the button.
  for (const event of ['pointerup', 'pointercancel'] as const)
    addEventListener(event, ({ pointerId }) => presses.delete(pointerId));
  // A click without a pointer comes from the keyboard or a screen reader.
  button.addEventListener('click', event => {
    if (event.detail === 0) startTap(event);
  });
  button.addEventListener('contextmenu', event => event.preventDefault());
}
