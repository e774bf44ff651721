import type { Ad } from '../../logic/portal/calls.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';
import { type Pages, pageOf } from '../web/pages.ts';

/** The portal's own ads; which of them a page shows is the page's choice. */
export function adCalls(api: Api, pages: Pages, services: Services): void {
  const { store, settings } = services;

  api.open('GET /api/ads', ({ query }) => {
    const { enabled, mode, ...more } = settings.all().ads;
    const own = more as Record<string, unknown>;
    const place = query.app === '1' ? 'app' : query.pc === '1' ? 'pc' : 'web';
    const off = enabled === false || own[place] === false;
    const ads = store.all<Ad>(
      'SELECT id, kind, img, code, weight FROM ads WHERE placement = ?',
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

  api.open('POST /api/ads/:id/view', ({ params }) => {
    store.run('UPDATE ads SET views = views + 1 WHERE id = ?', Number(params.id));
    return {};
  });

  pages.on('GET', '/api/ads/:id/go', ({ params }) => {
    const id = Number(params.id);
    const ad = store.get<{ url: string | null }>('SELECT url FROM ads WHERE id = ?', id);
    if (!ad?.url || !/^https?:/.test(ad.url)) return pageOf('Reclama nu mai există', '');
    store.run('UPDATE ads SET clicks = clicks + 1 WHERE id = ?', id);
    return { goTo: ad.url };
  });
}
