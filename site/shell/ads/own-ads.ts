import { record } from '../../../logic/base/input.ts';
import type { Ad, AdsReply } from '../../../logic/portal/calls.ts';
import { inPhoneApp, phonePlatform } from '../../base/bridge.ts';
import { VeskProfile } from '../../player/profile.ts';
import { CONFIG, isPC, type Mode } from './config.ts';

// The portal's own ads, which administrators set up on the game server.

export type Placement = 'interstitial' | 'banner' | 'lobby';

interface Reply {
  ads: Ad[];
  mode: Mode;
}

const CACHE_MS = 300_000;
/** Timeout for requesting a full-screen ad, because the player is waiting for a game to open. */
const REQUEST_TIMEOUT_MS = 4000;

const cache = new Map<Placement, { reply: Reply; at: number }>();

export const clearCachedAds = (): void => cache.clear();

const server = (): string => VeskProfile.connection().base;

export async function fetchAds(placement: Placement): Promise<Reply> {
  const none = { ads: [], mode: CONFIG.mode };
  if (VeskProfile.mode !== 'remote') return none;
  const kept = cache.get(placement);
  if (kept && Date.now() - kept.at < CACHE_MS) return kept.reply;
  try {
    const platform = inPhoneApp() ? '&app=1' : isPC() ? '&pc=1' : '';
    const answer = await fetch(`${server()}/api/ads?placement=${placement}${platform}`, {
      // Banners need no timeout, because no one has to wait for them.
      signal: placement === 'interstitial' ? AbortSignal.timeout(REQUEST_TIMEOUT_MS) : null,
    });
    if (!answer.ok) return none;
    const data = record(await answer.json()) as Partial<AdsReply>;
    setUnits(data.admob, data.admobIos);
    setMode(data.mode);
    if (data.off === true) CONFIG.enabled = false;
    const ads = Array.isArray(data.ads) ? data.ads : [];
    const reply = { ads, mode: CONFIG.mode };
    cache.set(placement, { reply, at: Date.now() });
    return reply;
  } catch {
    return none;
  }
}

/** Sets the portal's units in the ad network. Without them, the network's test ads are shown. */
export function setUnits(android: unknown, ios: unknown): void {
  const id = (unit: unknown) => (typeof unit === 'string' ? unit : '');
  CONFIG.androidInterstitialId = id(android) || CONFIG.androidInterstitialId;
  CONFIG.iosInterstitialId = id(ios) || CONFIG.iosInterstitialId;
  if (id(phonePlatform() === 'ios' ? ios : android)) CONFIG.testing = false;
}

export function setMode(mode: unknown): void {
  if (mode === 'own_first' || mode === 'admob_only' || mode === 'own_only') CONFIG.mode = mode;
}

export function pickRandom(ads: Ad[]): Ad {
  const weight = (ad: Ad) => ad.weight || 1;
  let left = Math.random() * ads.reduce((sum, ad) => sum + weight(ad), 0);
  for (const ad of ads) {
    left -= weight(ad);
    if (left < 0) return ad;
  }
  return ads[0];
}

/** Returns the URL of an ad's picture, which is stored on the game server unless it is absolute. */
export const pictureOf = ({ img }: Ad): string =>
  /^https?:/.test(img ?? '') ? img! : server() + (img ?? '');
export const linkOf = ({ id }: Ad): string => `${server()}/api/ads/${id}/go`;

export function reportView({ id }: Ad): void {
  void fetch(`${server()}/api/ads/${id}/view`, { method: 'POST' }).catch(() => {});
}
