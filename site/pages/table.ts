import { VeskCatalog } from '../../logic/portal/catalog.ts';
import { casino, casinoFrame } from './casino.ts';
import { house, houseFrame } from './house.ts';
import { lobby } from './lobby.ts';
import { match, matchFrame } from './match.ts';
import { others } from './others.ts';
import type { Frame, GameRow, Page } from './page.ts';
import { poker, pokerFrame } from './poker.ts';
import { slotFrame, slots } from './slots.ts';
import { soon } from './soon.ts';
import { tournamentFrame, tournaments } from './tournaments.ts';

// Every page of the portal. The order of scripts matters: each module finds what it needs of the
// ones before it by name.

const BEFORE_ACCOUNT = [
  'site/frame/curtain.ts',
  'site/frame/config.ts',
  'site/frame/translation.ts',
];
const RULES = ['VeskRules', 'VeskCatalog'];
const ACCOUNT = ['site/frame/embedded.ts', 'site/account/profile.ts', 'site/frame/home.ts'];
const SHELL = ['site/shell/account.ts', 'site/shell/hud.ts'];

const SOON = 'site/pages/soon.css';

const games = (rows: GameRow[], frame: Frame, shell = SHELL): Page[] =>
  rows.map(row => {
    const name = VeskCatalog.GAMES.find(game => game.id === row.id)?.name ?? row.id;
    return {
      file: `games/${row.id}/index.html`,
      title: `${row.title ?? name} · Veskora`,
      stage: [1920, 1080],
      label: row.label ?? name,
      curtain: true,
      switches: { VESK_IN_APP: true, ...row.switches },
      body: row.script ? frame({ heading: name, ...row }) : soon(row.id, name),
      scripts: row.script
        ? [
            ...BEFORE_ACCOUNT,
            ...RULES,
            ...(row.logic ?? []),
            ...ACCOUNT,
            ...(row.before ?? []),
            row.script,
            ...shell,
          ]
        : [...BEFORE_ACCOUNT, SOON],
    };
  });

export const pages: Page[] = [
  lobby,
  ...others,
  ...games(slots, slotFrame),
  ...games(match, matchFrame),
  ...games(casino, casinoFrame),
  ...games(poker, pokerFrame),
  ...games(house, houseFrame),
  ...games(tournaments, tournamentFrame, []),
];
