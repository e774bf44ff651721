import type { Ad } from '../../../logic/portal/calls.ts';
import { phonePlugin } from '../../base/bridge.ts';
import { CONFIG, isPC } from './config.ts';
import { fetchAds, pickRandom, reportView } from './own-ads.ts';
import { adCloseButton, codeFrame, pictureLink } from './parts.ts';

const ROTATION_MS = 30_000;

/** All elements of the page that show banners, each with the timer that changes its ad. */
const banners = new Map<HTMLElement, ReturnType<typeof setInterval> | undefined>();

function stop(element: HTMLElement): void {
  clearInterval(banners.get(element));
  banners.set(element, undefined);
}

function clear(element: HTMLElement): void {
  stop(element);
  element.hidden = true;
  element.replaceChildren();
}

function show(element: HTMLElement, ad: Ad): void {
  element.hidden = false;
  element.classList.add('adBanner');
  if (getComputedStyle(element).position === 'static') element.style.position = 'relative';
  element.style.overflow = 'visible';
  element.replaceChildren(
    ad.kind === 'banner' ? pictureLink(ad) : codeFrame(ad),
    adCloseButton(() => clear(element), 0, 36),
  );
  reportView(ad);
}

export async function banner(element?: HTMLElement | null): Promise<void> {
  if (!element) return;
  banners.set(element, banners.get(element));
  if (!CONFIG.enabled) return clear(element);
  const { ads } = await fetchAds(element.id === 'adLobby' ? 'lobby' : 'banner');
  const noCode = isPC() || phonePlugin('ads') !== undefined;
  const fitting = ads.filter(ad => ad.kind !== 'google' || !noCode);
  if (!CONFIG.enabled) return clearBanners();
  if (fitting.length === 0) return clear(element);
  // The list around the banner may have been closed meanwhile. It requests a new banner when it
  // opens.
  if (element.parentElement?.closest('[hidden]')) return;
  stop(element);
  show(element, pickRandom(fitting));
  if (fitting.length === 1) return;
  const change = () => {
    // Invisible banners don't change, because each new ad is counted as a view.
    if (!document.hidden && !element.closest('[hidden]')) show(element, pickRandom(fitting));
  };
  banners.set(element, setInterval(change, ROTATION_MS));
}

export function clearBanners(): void {
  for (const element of banners.keys()) clear(element);
}

export function fillBanners(): void {
  for (const element of banners.keys()) void banner(element);
}
