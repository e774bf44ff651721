import type { Ad } from '../../../logic/portal/calls.ts';
import { phonePlugin } from '../../base/bridge.ts';
import { CONFIG, isPC } from './config.ts';
import { fetchAds, pickRandom, reportView } from './own-ads.ts';
import { adCloseButton, codeFrame, pictureLink } from './parts.ts';

const ROTATION_MS = 30_000;

/** All elements of the page that show banners, each with the timer that changes its ad. */
const places = new Map<HTMLElement, ReturnType<typeof setInterval> | undefined>();

function stop(place: HTMLElement): void {
  clearInterval(places.get(place));
  places.set(place, undefined);
}

function clear(place: HTMLElement): void {
  stop(place);
  place.hidden = true;
  place.replaceChildren();
}

function show(place: HTMLElement, ad: Ad): void {
  place.hidden = false;
  place.classList.add('adBanner');
  if (getComputedStyle(place).position === 'static') place.style.position = 'relative';
  place.style.overflow = 'visible';
  place.replaceChildren(
    ad.kind === 'banner' ? pictureLink(ad) : codeFrame(ad),
    adCloseButton(() => clear(place), 0, 36),
  );
  reportView(ad);
}

export async function banner(place?: HTMLElement | null): Promise<void> {
  if (!place) return;
  places.set(place, places.get(place));
  if (!CONFIG.enabled) return clear(place);
  const { ads } = await fetchAds(place.id === 'adLobby' ? 'lobby' : 'banner');
  const noCode = isPC() || phonePlugin('ads') !== undefined;
  const fitting = ads.filter(ad => ad.kind !== 'google' || !noCode);
  if (!CONFIG.enabled) return clearBanners();
  if (fitting.length === 0) return clear(place);
  // The list around the banner may have been closed meanwhile. It requests a new banner when it
  // opens.
  if (place.parentElement?.closest('[hidden]')) return;
  stop(place);
  show(place, pickRandom(fitting));
  if (fitting.length === 1) return;
  const change = () => {
    // Invisible banners don't change, because each new ad is counted as a view.
    if (!document.hidden && !place.closest('[hidden]')) show(place, pickRandom(fitting));
  };
  places.set(place, setInterval(change, ROTATION_MS));
}

export function clearBanners(): void {
  for (const place of places.keys()) clear(place);
}

export function fillBanners(): void {
  for (const place of places.keys()) void banner(place);
}
