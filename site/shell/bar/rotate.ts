import './rotate.css';
import { byId, el, markup } from '../../base/dom.ts';
import { tab } from '../../base/storage.ts';
import { trapFocus } from '../focus.ts';

// Asks players to turn their phone to landscape, because games would be tiny in portrait.

const PHONE = `<svg class="phone" viewBox="0 0 100 100" aria-hidden="true">
  <g><rect x="28" y="8" width="44" height="84" rx="9"/><path d="M44 16h12"/><path class="glass" d="M34 23h32v56H34z"/><path d="M50 86h0"/></g></svg>`;

/** Storage key, set when the player has chosen to continue in portrait. */
const STAY_KEY = 'vq_rotOk';

const CHECK_INTERVAL_MS = 300;

const isPhone = (): boolean =>
  Math.min(innerWidth, innerHeight) < 600 && matchMedia('(pointer: coarse)').matches;

const isTurnRequested = (): boolean =>
  innerHeight > 1.15 * innerWidth &&
  isPhone() &&
  tab.read(STAY_KEY) !== '1' &&
  byId('stage')?.hasAttribute('data-portrait') === false;

/**
 * Resolves once the request to turn the phone no longer covers the game. Anything that the player
 * has to see, such as a countdown, waits for it.
 */
export const whenGameVisible = (): Promise<void> =>
  new Promise(done => {
    const look = () => {
      if (isTurnRequested()) return void setTimeout(look, CHECK_INTERVAL_MS);
      done();
    };
    look();
  });

export function watchRotation(): void {
  let release: (() => void) | undefined;
  const stay = () => {
    tab.write(STAY_KEY, '1');
    check();
  };
  const screen = el(
    'div',
    {
      id: 'vqRot',
      role: 'dialog',
      'aria-modal': 'true',
      'aria-label': 'Rotește telefonul',
      hidden: true,
    },
    markup(PHONE),
    el('h2', { class: 'title' }, 'Rotește telefonul'),
    el('p', {}, 'Jocul e făcut pentru ecranul culcat: așa butoanele și cărțile sunt mari.'),
    el('button', { type: 'button', class: 'button gold', onClick: stay }, 'Continuă așa'),
  );
  document.body.append(screen);

  function check(): void {
    const on = isTurnRequested();
    if (on === !screen.hidden) return;
    screen.hidden = !on;
    if (on) release = trapFocus(screen, stay);
    else release?.();
  }
  check();
  addEventListener('resize', () => setTimeout(check, 60));
  addEventListener('orientationchange', () => setTimeout(check, 300));
}
