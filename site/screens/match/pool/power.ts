import { need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import { preventSwipe } from './pointer.ts';

const MIN_POWER = 0.03;

/** Creates the vertical slider for the power of a shot, from 0.03 to 1. */
export function powerSlider(changed: () => void) {
  const track = need('powTrack');
  let power = 0;
  /** The pointer that pressed the slider last. */
  let pointer = -1;

  const set = (next: number) => {
    power = Math.min(1, Math.max(MIN_POWER, next));
    const percent = Math.round(power * 100);
    track.style.setProperty('--power', String(power));
    track.setAttribute('aria-valuenow', String(percent));
    setText(need('powTxt'), `${percent}%`);
    changed();
  };
  const follow = ({ clientY }: PointerEvent) => {
    const box = track.getBoundingClientRect();
    set((box.bottom - clientY) / box.height);
  };
  preventSwipe(track);
  track.addEventListener('pointerdown', event => {
    if (event.button !== 0) return;
    // A second finger or the player's palm counts only when it moves.
    const isFirst = !track.hasPointerCapture(pointer);
    pointer = event.pointerId;
    track.setPointerCapture(pointer);
    if (isFirst) follow(event);
  });
  track.addEventListener('pointermove', event => {
    if (track.hasPointerCapture(event.pointerId)) follow(event);
  });
  set(0.5);

  return { get: () => power, set };
}

const HOLD_MS = 380;
const REPEAT_MS = 40;

/** Makes a button repeat its action while it is held. */
export function holdButton(id: string, act: (held: boolean) => void): void {
  const button = need(id);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const repeat = () => {
    act(true);
    timer = setTimeout(repeat, REPEAT_MS);
  };
  const stop = () => clearTimeout(timer);
  button.addEventListener('pointerdown', event => {
    if (event.button !== 0) return;
    stop();
    act(false);
    timer = setTimeout(repeat, HOLD_MS);
  });
  for (const end of ['pointerup', 'pointerleave', 'pointercancel']) {
    button.addEventListener(end, stop);
  }
  // A click by keyboard has no pointer events; its `detail` is 0.
  button.addEventListener('click', event => event.detail === 0 && act(false));
}
