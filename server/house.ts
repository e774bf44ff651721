import type { Rnd } from '../logic/base/chance.ts';
import type { Facts } from './facts.ts';
import type { Ledger } from './ledger.ts';
import type { Live } from './live.ts';
import type { Players } from './players.ts';
import type { SavedSettings } from './settings.ts';
import type { Store } from './store.ts';

/** What every part of the game server works with. */
export interface House {
  store: Store;
  facts: Facts;
  settings: SavedSettings;
  players: Players;
  ledger: Ledger;
  live: Live;
  /** Milliseconds; the only clock that the game server looks at. */
  now: () => number;
  rnd: Rnd;
}
