import type { Ad } from '../../../logic/portal/calls.ts';
import { inPhoneApp } from '../../base/bridge.ts';
import { el } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { trapFocus } from '../focus.ts';
import { linkOf, pictureOf } from './own-ads.ts';

/** Returns the close button of an ad. It counts down `seconds` before it can be pressed. */
export function adCloseButton(close: () => void, seconds = 0, size = 44): HTMLButtonElement {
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
 * Runs an ad network's code in a sandboxed frame without access to the page, so that it can't read
 * the player's sign-in token.
 */
export const codeFrame = (ad: Ad): HTMLIFrameElement =>
  el('iframe', {
    title: 'Reclamă',
    class: 'adFrame',
    sandbox:
      'allow-scripts allow-popups allow-popups-to-escape-sandbox allow-top-navigation-by-user-activation',
    srcdoc: `<!doctype html><html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><style>html,body{height:100%;margin:0;background:transparent}body{display:flex;align-items:center;justify-content:center}</style></head><body>${ad.code ?? ''}</body></html>`,
  });

/** Returns an ad's picture with its link. In the phone app, the link opens outside the app. */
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

/** Covers the whole page with an ad until the player closes it. */
export function fullScreen(seconds: number, done: () => void, ...content: HTMLElement[]): void {
  const close = () => {
    release();
    layer.remove();
    done();
  };
  const button = adCloseButton(close, seconds);
  const box = el('div', { class: 'adBox' }, ...content, button);
  const layer = el(
    'div',
    { class: 'adLayer', role: 'dialog', 'aria-modal': 'true', 'aria-label': 'Reclamă' },
    el('p', { class: 'adLabel' }, 'RECLAMĂ'),
    box,
  );
  document.body.append(layer);
  const release = trapFocus(layer, () => button.click());
}
