import './install.css';
import { inPhoneApp } from '../../base/bridge.ts';
import { el } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { scope } from '../../base/scope.ts';
import { device } from '../../base/storage.ts';

// The portal can be installed as an app. If the browser supports it, the lobby shows a button for
// it.

interface InstallOffer extends Event {
  prompt(): Promise<unknown>;
}

const OFFER = 'Instalează pe calculator';
const HIDE_UNTIL = 'vq_pwa_hide_until';
const HIDE_MS = 7 * 86_400_000;
/** Delay of the install button, so that it doesn't appear over the lobby's loading screen. */
const SHOW_DELAY_MS = 4000;
const MESSAGE_MS = 5000;

let offer: InstallOffer | undefined;
let button: HTMLElement | undefined;

const matches = (query: string): boolean => matchMedia(query).matches;

const installed = (): boolean =>
  matches('(display-mode: standalone)') ||
  matches('(display-mode: minimal-ui)') ||
  (navigator as { standalone?: boolean }).standalone === true;

const isDesktop = (): boolean => !matches('(pointer: coarse)') || matches('(any-pointer: fine)');

function hide(): void {
  button?.remove();
  button = undefined;
}

function install(): boolean {
  if (!offer) return false;
  const given = offer;
  offer = undefined;
  hide();
  given.prompt().catch(() => {});
  return true;
}

function show(): void {
  const hidden = (Number(device.read(HIDE_UNTIL)) || 0) > Date.now();
  if (button || !offer || installed() || hidden || !isDesktop()) return;
  const later = () => {
    device.write(HIDE_UNTIL, String(Date.now() + HIDE_MS));
    hide();
  };
  button = el(
    'div',
    { class: 'install' },
    el(
      'button',
      { type: 'button', title: OFFER, onclick: install },
      icon('download'),
      el('span', {}, OFFER),
    ),
    el('button', { type: 'button', 'aria-label': 'Ascunde', onclick: later }, '✕'),
  );
  document.body.append(button);
}

function showInstalled(): void {
  offer = undefined;
  hide();
  const text = 'Gata! Veskora e instalat: îl găsești pe desktop și în meniul Start.';
  const line = el('p', { class: 'installed', role: 'status' }, text);
  document.body.append(line);
  setTimeout(() => line.remove(), MESSAGE_MS);
}

const VeskPWA = { can: () => offer !== undefined, installed, install };

declare module '../../base/scope.ts' {
  interface PageScope {
    VeskPWA?: typeof VeskPWA;
  }
}

function start(): void {
  scope.VeskPWA = VeskPWA;
  const register = () => void navigator.serviceWorker?.register('/sw.js').catch(() => {});
  if (document.readyState === 'complete') register();
  else addEventListener('load', register, { once: true });
  addEventListener('beforeinstallprompt', event => {
    event.preventDefault();
    offer = event as InstallOffer;
    setTimeout(show, SHOW_DELAY_MS);
  });
  addEventListener('appinstalled', showInstalled);
}

if (!inPhoneApp() && window.top === window.self) start();
