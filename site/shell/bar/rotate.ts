import { el, markup, need } from '../../base/dom.ts';
import { tab } from '../../base/storage.ts';
import { holdFocus } from '../focus.ts';

// Games are drawn for a wide screen; on a phone held upright they would be tiny.

const PHONE = `<svg class="phone" viewBox="0 0 100 100" aria-hidden="true">
  <g><rect x="28" y="8" width="44" height="84" rx="9"/><path d="M44 16h12"/><path class="glass" d="M34 23h32v56H34z"/><path d="M50 86h0"/></g></svg>`;

const isPhone = (): boolean =>
  Math.min(innerWidth, innerHeight) < 600 && matchMedia('(pointer: coarse)').matches;

export function watchRotation(): void {
  let release: (() => void) | undefined;
  const stay = () => {
    tab.write('vq_rotOk', '1');
    accepted = true;
    check();
  };
  let accepted = tab.read('vq_rotOk') === '1';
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
    const upright = innerHeight > 1.15 * innerWidth;
    const on = upright && isPhone() && !accepted && !need('stage').hasAttribute('data-portrait');
    if (on === !screen.hidden) return;
    screen.hidden = !on;
    if (on) release = holdFocus(screen, stay);
    else release?.();
  }
  check();
  addEventListener('resize', () => setTimeout(check, 60));
  addEventListener('orientationchange', () => setTimeout(check, 300));
}
