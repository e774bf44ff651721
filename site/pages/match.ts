import { sah } from '../games/sah/page.ts';
import { type MatchRow, matchPage } from '../match/page.ts';
import type { Frame, GameRow } from './page.ts';

/** A new match game adds its row here and leaves the list of those that are still to come. */
const ready: MatchRow[] = [sah];

const soon =
  'septicaro septica arena fazan bingo s66 whist filcai table_ro table snooker biliard moara ' +
  'nutesupara avioane navala remi remi_tabla remi_cob remi101 remiro';

export const matchFrame: Frame = row => matchPage(row as MatchRow);

/** Chat, player cards and friends. */
const SOCIAL = ['site/shell/social.ts'];

export const match: GameRow[] = [
  ...ready.map(row => ({ before: SOCIAL, ...row })),
  ...soon.split(' ').map(id => ({ id })),
];
