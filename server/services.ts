import type { Rnd } from '../logic/base/chance.ts';
import type { Mail } from './accounts/mail.ts';
import type { Facts } from './base/facts.ts';
import type { Store } from './base/store.ts';
import type { Ledger } from './ledger.ts';
import type { Live } from './live.ts';
import type { Players } from './players.ts';
import type { SavedSettings } from './settings.ts';
import type { Notices } from './social/notices.ts';
import type { Push } from './social/push.ts';
import type { SeatedTable, Space } from './tables/space.ts';
import type { Thinking } from './tables/thinking.ts';
import type { TourneyDoor } from './tables/tourney.ts';
import type { Limiter } from './web/rate-limits.ts';

/** Where players sit, over all namespaces. */
export interface Tables {
  seatOf(player: number, game: string): Pick<SeatedTable, 'id' | 'name' | 'admits'> | undefined;
  /** Where tables of this game are. */
  space(game?: string): Space | undefined;
  /** Where a tournament opens tables of this match game. */
  tourney(game: string): TourneyDoor | undefined;
}

/** What every part of the game server works with. */
export interface Services {
  store: Store;
  facts: Facts;
  settings: SavedSettings;
  players: Players;
  ledger: Ledger;
  live: Live;
  notices: Notices;
  push: Push;
  tables: Tables;
  mail: Mail;
  limits: Limiter;
  thinking: Thinking;
  /** Milliseconds. What days, hours and bonuses hang on is asked here: tests set this clock. */
  now: () => number;
  rnd: Rnd;
  /** Where players reach the portal, without a slash at the end; `seen` is where one of them did. */
  address: (seen?: string) => string;
}
