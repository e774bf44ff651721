import type { Rnd } from '../logic/base/chance.ts';
import type { Mail } from './accounts/mail.ts';
import type { KeyValues } from './base/key-values.ts';
import type { Store } from './base/store.ts';
import type { ExternalServices } from './external-services.ts';
import type { Ledger } from './ledger.ts';
import type { Live } from './live.ts';
import type { Players } from './players.ts';
import type { SavedSettings } from './settings.ts';
import type { Notices } from './social/notices.ts';
import type { Push } from './social/push.ts';
import type { GameNamespace, SeatedTable } from './tables/namespace.ts';
import type { Thinking } from './tables/thinking.ts';
import type { OpenTourneyTable } from './tables/tourney-tables.ts';
import type { Limiter } from './web/rate-limits.ts';

/** Finds tables in all realtime namespaces. */
export interface Tables {
  seatOf(player: number, game: string): Pick<SeatedTable, 'id' | 'name' | 'admits'> | undefined;
  all(): Iterable<GameNamespace>;
  /** Returns the namespace that has the tables of this game. */
  namespaceOf(game?: string): GameNamespace | undefined;
  /** Returns the interface through which a tournament opens tables of this match game. */
  tourney(game: string): OpenTourneyTable | undefined;
}

/** The services shared by all parts of the server. */
export interface Services {
  store: Store;
  keyValues: KeyValues;
  settings: SavedSettings;
  players: Players;
  ledger: Ledger;
  live: Live;
  notices: Notices;
  push: Push;
  tables: Tables;
  mail: Mail;
  /** Returns the access to mail server, sign-in providers and so on, from services.json. */
  external: () => ExternalServices;
  limits: Limiter;
  thinking: Thinking;
  /**
   * Returns the current time in milliseconds. Everything that depends on days, hours or bonuses
   * must use this clock, because tests can change it.
   */
  now: () => number;
  rnd: Rnd;
  /**
   * Returns the portal's public URL without a trailing slash. `seen` is the URL of the current
   * request, used if none is configured.
   */
  address: (seen?: string) => string;
}
