import type { Frame, GameRow } from './page.ts';

export const matchFrame: Frame = row => row.markup ?? '';

const ids =
  'septicaro septica arena fazan bingo s66 whist filcai table_ro table snooker biliard moara ' +
  'nutesupara avioane navala sah remi remi_tabla remi_cob remi101 remiro';

export const match: GameRow[] = ids.split(' ').map(id => ({ id }));
