import './toast.css';
import { need } from './dom.ts';
import { translatedWithEmoji } from './emoji.ts';
import { restartAnimation } from './motion.ts';

let timer: ReturnType<typeof setTimeout> | undefined;

/** The longest delay that `setTimeout` accepts. */
const LONGEST_TIMEOUT_MS = 2 ** 31 - 1;
const SIGNS_OF_PLAYER = ['pointerdown', 'pointermove', 'keydown', 'wheel'];
let missed: { text: string; ms: number } | undefined;

/**
 * Shows a short message over the game for `ms` milliseconds; a newer message replaces it.
 * Afterwards, a message that waits for the player (`toastUntilBack`) appears again.
 */
export function toast(text: string, ms = 2400): void {
  const line = need('toast');
  clearTimeout(timer);
  line.replaceChildren(...translatedWithEmoji(text));
  line.hidden = false;
  restartAnimation(line, 'on');
  timer = setTimeout(() => {
    if (missed) toast(missed.text, LONGEST_TIMEOUT_MS);
    else line.hidden = true;
  }, ms);
}

/**
 * Shows a message that the player may not see at once, for example after losing a seat for being
 * inactive. It stays until the player uses the page again, and then for another `ms` milliseconds.
 */
export function toastUntilBack(text: string, ms = 5000): void {
  missed = { text, ms };
  toast(text, LONGEST_TIMEOUT_MS);
  for (const sign of SIGNS_OF_PLAYER) addEventListener(sign, showMissed, { capture: true });
}

/** Shows the missed message again, because another message may cover it now. */
function showMissed(): void {
  for (const sign of SIGNS_OF_PLAYER) removeEventListener(sign, showMissed, { capture: true });
  if (missed) toast(missed.text, missed.ms);
  missed = undefined;
}
