import type { Ad } from '../../../logic/portal/calls.ts';
import { inPhoneApp } from '../../base/bridge.ts';
import { el } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { holdFocus } from '../focus.ts';
import { linkOf, pictureOf } from './own-ads.ts';

/** The way out of every ad; with a wait it counts down first. */
export function closeX(close: () => void, seconds = 0, size = 44): HTMLButtonElement {
  let left = seconds;
  const button = el('button', {
    type: 'button',
    class: 'adClose',
    'aria-label': 'Închide reclama',
    style: `--size: ${size}px`,
    'data-noi18n': true,
    onclick: close,
  });
  const show = () => {
    button.disabled = left > 0;
    button.textContent = left > 0 ? String(left) : '✕';
  };
  show();
  const timer = setInterval(() => {
    left--;
    show();
    if (left <= 0) clearInterval(timer);
  }, 1000);
  return button;
}

/**
 * Code of an ad network runs in a frame of no origin: it reaches neither the player's sign-in nor
 * anything else of the page.
 */
export const codeFrame = (ad: Ad): HTMLIFrameElement =>
  el('iframe', {
    title: 'Reclamă',
    class: 'adFrame',
    sandbox:
      'allow-scripts allow-popups allow-popups-to-escape-sandbox allow-top-navigation-by-user-activation',
    srcdoc: `<!doctype html><html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><style>html,body{height:100%;margin:0;background:transparent}body{display:flex;align-items:center;justify-content:center}</style></head><body>${ad.code ?? ''}</body></html>`,
  });

/** In the phone app an ad opens outside the app, which goes on as it is. */
export function pictureLink(ad: Ad): HTMLAnchorElement {
  const open = (event: Event) => {
    if (!inPhoneApp() || !scope.VeskFx) return;
    event.preventDefault();
    scope.VeskFx.openExternal(linkOf(ad));
  };
  return el(
    'a',
    {
      href: linkOf(ad),
      target: '_blank',
      rel: 'noopener',
      'aria-label': 'Reclamă',
      class: 'adLink',
      onclick: open,
    },
    el('img', { src: pictureOf(ad), alt: 'Reclamă' }),
  );
}

/** Covers the whole page until it is closed. */
export function fullScreen(seconds: number, done: () => void, ...content: HTMLElement[]): void {
  const close = () => {
    release();
    layer.remove();
    done();
  };
  const button = closeX(close, seconds);
  const box = el('div', { class: 'adBox' }, ...content, button);
  const layer = el(
    'div',
    { class: 'adLayer', role: 'dialog', 'aria-modal': 'true', 'aria-label': 'Reclamă' },
    el('p', { class: 'adLabel' }, 'RECLAMĂ'),
    box,
  );
  document.body.append(layer);
  const release = holdFocus(layer, () => button.click());
}
