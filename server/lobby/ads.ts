import { fieldOf, record, whole } from '../../logic/base/input.ts';
import type { Ad } from '../../logic/portal/calls.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { type Pages, pageOf } from '../web/pages.ts';

/**
 * Serves the configured ads and counts their views and clicks. Each page chooses which ones to
 * show.
 */
export function adCalls(api: Api, pages: Pages, services: Services): void {
  const { store, settings } = services;

  api.onPublic('GET /api/ads', ({ query }) => {
    const { enabled, mode, ...more } = settings.all().ads;
    const own = more as Record<string, unknown>;
    const platform = query.app === '1' ? 'app' : query.pc === '1' ? 'pc' : 'web';
    const off = enabled === false || own[platform] === false;
    const ads = store.all<Ad>(
      'SELECT id, kind, img, code, weight FROM ads WHERE placement = ? AND weight > 0',
      String(query.placement ?? ''),
    );
    return {
      ads: off
        ? []
        : ads.map(({ id, kind, img, code, weight }) => ({ id, kind, img, code, weight })),
      mode,
      admob: own.admobInterstitial || undefined,
      admobIos: own.admobInterstitialIos || undefined,
      off,
    };
  });

  api.onPublic('POST /api/ads/:id/view', ({ params }) => {
    store.run('UPDATE ads SET views = views + 1 WHERE id = ?', Number(params.id));
    return {};
  });

  pages.on('GET', '/api/ads/:id/go', ({ params }) => {
    const id = Number(params.id);
    const ad = store.get<{ url: string | null }>(
      'SELECT url FROM ads WHERE id = ? AND weight > 0',
      id,
    );
    if (!ad?.url || !/^https?:/.test(ad.url)) return pageOf('Reclama nu mai există', '');
    store.run('UPDATE ads SET clicks = clicks + 1 WHERE id = ?', id);
    return { goTo: ad.url };
  });
}

const PLACEMENTS = ['interstitial', 'banner', 'lobby'];
/** The kinds of ads, with the fields that each of them needs. */
const KINDS = { banner: ['img', 'url'], google: ['code'] };

const CONTENT = ['placement', 'kind', 'img', 'code', 'url'];
const FIELDS = [...CONTENT, 'weight'];

/** Returns what is wrong with an ad, or undefined if it can be shown. */
function faultOf(ad: Record<string, unknown>): string | undefined {
  if (!PLACEMENTS.includes(ad.placement as string)) {
    return `needs "placement": ${choice(PLACEMENTS)}`;
  }
  const kind = fieldOf(KINDS, String(ad.kind)) as string[] | undefined;
  if (!kind) return `needs "kind": ${choice(Object.keys(KINDS))}`;
  const unknown = Object.keys(ad).find(name => !FIELDS.includes(name));
  if (unknown) return `can't have "${unknown}"; it takes ${choice(FIELDS)}`;
  const missing = kind.find(name => typeof ad[name] !== 'string' || !ad[name]);
  if (missing) return `needs "${missing}", which must be a text, because its kind is "${ad.kind}"`;
  // A path like /assets/ad.png leads to a picture on the game server.
  if (ad.img !== undefined && !/^(https?:\/\/|\/)/.test(String(ad.img))) {
    return 'needs an "img" that begins with https://, http:// or /';
  }
  if (ad.url !== undefined && !/^https?:\/\//.test(String(ad.url))) {
    return 'needs a "url" that begins with https:// or http://';
  }
  if (ad.weight !== undefined && whole(ad.weight, 1) === undefined) {
    return 'needs a whole number from 1 as "weight"; to hide the ad, remove it';
  }
}

/** Replaces all ads. Ads with unchanged content keep their ids and their view and click counts. */
export function replaceAds({ store, live }: Services, entries: unknown[]): void {
  const ads = entries.map(
    entry => ({ kind: 'banner', ...record(entry) }) as Record<string, unknown>,
  );
  for (const [i, ad] of ads.entries()) {
    const fault = faultOf(ad);
    if (fault) throw new Error(`Ad ${i + 1} ${fault}.`);
  }
  const before = store.all<Record<string, string | null> & { id: number }>(
    'SELECT * FROM ads ORDER BY weight = 0, id',
  );
  for (const ad of ads) {
    const content = CONTENT.map(name => (typeof ad[name] === 'string' ? ad[name] : null));
    const weight = whole(ad.weight, 1) ?? 1;
    const known = before.findIndex(row => CONTENT.every((name, i) => row[name] === content[i]));
    if (known >= 0) {
      const [{ id }] = before.splice(known, 1);
      store.run('UPDATE ads SET weight = ? WHERE id = ?', weight, id);
    } else {
      store.run(
        `INSERT INTO ads (${CONTENT}, weight) VALUES (?, ?, ?, ?, ?, ?)`,
        ...content,
        weight,
      );
    }
  }
  // Ads that are no longer configured stay in the database with the weight 0, because their counts
  // continue if the same ad returns.
  for (const { id } of before) store.run('UPDATE ads SET weight = 0 WHERE id = ?', id);
  // Pages that reload the settings also reload the ads.
  live.settingsChanged();
}

const choice = (names: string[]): string => names.map(name => `"${name}"`).join(' or ');
