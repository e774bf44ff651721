// The one door to the rules: every published object under its published name.

export { MoaraEngine } from './boards/moara.ts';
export { NuTeSuparaEngine } from './boards/nutesupara.ts';
export { SahEngine } from './boards/sah.ts';
export { TableEngine } from './boards/table.ts';
export { S66Engine } from './cards/s66.ts';
export { SepticaEngine } from './cards/septica.ts';
export { SepticaRoEngine } from './cards/septicaro.ts';
export { BaccaratEngine } from './casino/baccarat.ts';
export { RouletteEngine } from './casino/roulette.ts';
export { DeucesWild } from './house/deuces.ts';
export { JacksOrBetter } from './house/jacks.ts';
export { StudPoker } from './house/stud.ts';
export { TrioPoker } from './house/trio.ts';
export { VPoker } from './house/vpoker.ts';
export { MatchTable } from './match/match-table.ts';
export { PokerEngine } from './poker/engine.ts';
export { VeskCatalog } from './portal/catalog.ts';
export { VeskRules } from './portal/rules.ts';
export { RemiEngine } from './rummy/remi.ts';
export { Remi101Engine } from './rummy/remi101.ts';
export { VeskEngine } from './slots/engine.ts';
export { VeskLogic } from './slots/logic.ts';
export { SLOT_THEMES } from './slots/themes/index.ts';
