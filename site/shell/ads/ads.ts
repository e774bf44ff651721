import type { Ad } from '../../../logic/portal/calls.ts';
import './ads.css';
import { fieldOf, record } from '../../../logic/base/input.ts';
import { inPhoneApp, phonePlugin } from '../../base/bridge.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';
import { banner, clearBanners, fillBanners } from './banner.ts';
import { CONFIG, isPC } from './config.ts';
import { clearCachedAds, fetchAds, pickRandom, reportView, setMode, setUnits } from './own-ads.ts';
import { codeFrame, fullScreen, pictureLink } from './parts.ts';
import { init, phoneAd } from './phone-ad.ts';

let lastTry = 0;

function showOwn(ad: Ad, done: () => void): void {
  fullScreen(3, done, ad.kind === 'banner' ? pictureLink(ad) : codeFrame(ad));
  reportView(ad);
}

/**
 * Shows a full-screen ad if one is available. Calls `done` after it is closed, or if there is none.
 */
async function interstitial(_reason: string, done: () => void = () => {}): Promise<void> {
  const now = Date.now();
  if (!CONFIG.enabled || now - lastTry < CONFIG.minGapMs) return done();
  lastTry = now;
  const { ads, mode } = await fetchAds('interstitial');
  if (!CONFIG.enabled) {
    clearBanners();
    return done();
  }
  const pc = isPC();
  const noCode = pc || phonePlugin('ads') !== undefined;
  const fitting = ads.filter(({ kind }) => kind === 'banner' || (kind === 'google' && !noCode));
  if ((mode !== 'admob_only' || pc) && fitting.length > 0) showOwn(pickRandom(fitting), done);
  else if (mode === 'own_only' || pc) done();
  else await phoneAd(done);
}

/** Applies the administrators' ad settings and clears the cached ads. */
function applySettings(): void {
  const ads = record(fieldOf(VeskProfile.settings(), 'ads'));
  const here = inPhoneApp() ? ads.app : isPC() ? ads.pc : ads.web;
  const before = CONFIG.enabled;
  CONFIG.enabled = ads.enabled !== false && here !== false;
  clearCachedAds();
  if (!CONFIG.enabled) clearBanners();
  else if (!before) fillBanners();
}

VeskProfile.ready().then(
  () => {
    applySettings();
    const { minGapSec, mode, ...units } = record(fieldOf(VeskProfile.settings(), 'ads'));
    if (typeof minGapSec === 'number' && minGapSec >= 0) CONFIG.minGapMs = minGapSec * 1000;
    setMode(mode);
    setUnits(units.admobInterstitial, units.admobInterstitialIos);
    VeskProfile.on('settings', applySettings);
  },
  () => {
    // If the account can't be loaded, an error message already covers the page.
  },
);

export const VeskAds = { CONFIG, init, interstitial, banner, isPC };

declare module '../../base/scope.ts' {
  interface PageScope {
    VeskAds?: typeof VeskAds;
  }
}
scope.VeskAds = VeskAds;
