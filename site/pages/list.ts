import { type HouseId, houseGames } from '../../logic/games.ts';
import { VeskCatalog } from '../../logic/portal/catalog.ts';
import { SLOT_THEMES } from '../../logic/slots/themes/index.ts';
import { lobby } from './lobby.ts';
import { type GamePage, type Page, PRESSES } from './markup/page.ts';
import { slotPage } from './markup/slots/page.ts';
import { others } from './other-pages.ts';
import { placeholder } from './placeholder.ts';

// All pages of the portal: the lobby, the account page, and one page for each game of the
// catalogue. The order of scripts matters, because modules look up earlier ones by their published
// names.

const BEFORE_ACCOUNT = [
  ...PRESSES,
  'site/shell/frame/curtain.ts',
  'site/shell/frame/config.ts',
  'site/shell/frame/translation.ts',
];
const RULES = ['VeskRules', 'VeskCatalog'];
const ACCOUNT = ['site/shell/frame/embedded.ts', 'site/player/profile.ts'];
const ADS = 'site/shell/ads/ads.ts';
const PHONE = 'site/shell/app/phone.ts';
const HOME = 'site/shell/frame/home.ts';
const SHELL = ['site/shell/account.ts', 'site/shell/bar.ts'];
const SLOT_SCREEN = 'site/screens/slots/main.ts';

const pageFiles = import.meta.glob<GamePage>('../games/*/page.ts', { eager: true, import: 'page' });

/** Returns a game's page. Slot machines need no page.ts, because their theme is enough. */
function gamePage(id: string): GamePage | undefined {
  const page = pageFiles[`../games/${id}/page.ts`];
  if (page) return { ...page, script: page.script ?? `site/games/${id}/main.ts` };
  return SLOT_THEMES[id] && { ...slotPage(SLOT_THEMES[id]), script: SLOT_SCREEN };
}

const folder = (path: string): string => path.slice(0, path.lastIndexOf('/'));

/** A tournament's lobby scrolls like a normal web page; only its windows are on a scaled stage. */
const flowingPage = (id: string, page: GamePage): Page => ({
  file: `games/${id}/index.html`,
  title: page.title ?? page.heading,
  description: page.description,
  stage: [1920, 1080],
  upright: [1100, 2130],
  label: 'Ferestre',
  routing: page.routing,
  switches: page.switches,
  behind: page.flowing,
  body: page.body,
  scripts: [
    ...PRESSES,
    'site/shell/site-bar.ts',
    'site/shell/frame/config.ts',
    ...RULES,
    ...ACCOUNT,
    PHONE,
    page.script!,
    'site/screens/tourney/related.ts',
    'site/shell/account.ts',
  ],
});

const games = VeskCatalog.GAMES.map(({ id, name }): Page => {
  const page = gamePage(id);
  if (page?.flowing) return flowingPage(id, page);
  const { script = '', texts = [] } = page ?? {};
  return {
    file: `games/${id}/index.html`,
    title: `${page?.title ?? name} · Veskora`,
    stage: [1920, 1080],
    label: page?.label ?? name,
    curtain: true,
    routing: page?.routing,
    switches: { VESK_IN_APP: true, ...page?.switches },
    body: page?.body ?? placeholder(id, name),
    texts: page && [...new Set([`site/games/${id}`, folder(script), ...texts])],
    scripts: page
      ? [
          ...BEFORE_ACCOUNT,
          ...RULES,
          ...(page.logic ?? []),
          // In demo mode, the page of a house game runs its rules.
          ...(id in houseGames ? [houseGames[id as HouseId].rules] : []),
          ...ACCOUNT,
          ADS,
          PHONE,
          ...(page.bare ? [] : [HOME]),
          ...(page.before ?? []),
          script,
          ...(page.bare ? [] : SHELL),
        ]
      : [...BEFORE_ACCOUNT, 'site/pages/soon.css'],
  };
});

export const pages: Page[] = [lobby, ...others, ...games];
