import type { TableConfig, TableEvent } from '../../../logic/poker/records.ts';
import type { PokerTableSummary, PokerView, TourneyStatus } from '../../../logic/poker/view.ts';
import type { ShownMatch } from '../../../logic/portal/account.ts';
import type { PokerSeatLost, TableServerEvents } from '../../../logic/portal/table-events.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { ChatMessage } from '../../shell/social/chat.ts';
import type { Answer } from '../tables/connection.ts';
import type { Emitter } from '../tables/emitter.ts';
import type { LeaveAnswer } from '../tables/leaving.ts';
import { demoNet } from './net-demo.ts';
import { remoteNet } from './net-remote.ts';
import { SECTION } from './variant.ts';

// The connection to the poker tables, which run on the game server or, in demo mode, in the page.
// The screen uses both in the same way.

/** The table as the viewer sees it, with the events since the previous state. */
export interface PokerState extends PokerView {
  ev: TableEvent[];
  /** Names of the players at the table who are disconnected. */
  away?: string[];
  /** Set only at private tables. */
  priv?: { mine: boolean; ownerName: string };
  /** Set only at tournament tables. */
  tour?: TourneyStatus;
}

/** A table in the table list. The optional fields are set only for private tables. */
export interface PokerRow extends PokerTableSummary {
  priv?: true;
  mine?: boolean;
  owner?: string;
  invitedN?: number;
}

interface PokerList {
  tables: PokerRow[];
  /** The id of the table where the player has a seat. */
  seatedAt: string | null;
  credit: number;
  /** False while poker is switched off in the settings. */
  enabled: boolean;
  /** False if this server has no private tables. */
  privOn?: boolean;
}

export interface PokerEvents extends Pick<TableServerEvents, 'privKicked' | 'queueMsg'> {
  online: boolean;
  stalled?: boolean;
  state: PokerState;
  gone?: string;
  lobby: { tables: PokerRow[] };
  left: PokerSeatLost;
  seated: { id: string };
  chat: ChatMessage;
  chatHistory: ChatMessage[];
}

type Stakes = Pick<TableConfig, 'name' | 'sb' | 'bb' | 'minBuy' | 'maxBuy'>;

export interface PrivateInfo {
  mine: boolean;
  ownerName: string;
  invited: { id: number; name: string; online: boolean; seated: boolean }[];
}

/** The requests about private tables, each with the types of its data and its response. */
export interface PrivateRequests {
  privCreate: [
    { name: string; seats: number; level: number; invite: number[] },
    { id: string; invited: number; table: Stakes & { id: string } },
  ];
  privInfo: [{ id: string }, Stakes & { seats: number; info: PrivateInfo }];
  privInvite: [{ ids: number[] }, { info: PrivateInfo; added: number }];
  privRemove: [{ id: number }, { info: PrivateInfo }];
  privRename: [{ name: string }, { name: string }];
  privClose: [object, object];
}

export interface PokerNet extends Emitter<PokerEvents> {
  lobby(): Promise<Answer<PokerList>>;
  watch(id: string): Promise<Answer<{ state: PokerState }>>;
  /**
   * Takes a seat. If the table was full, `movedTo` is the name of another table where the player
   * got a seat.
   */
  sit(
    id: string,
    seat: number | null,
    buyIn: number,
  ): Promise<Answer<{ credit: number; state: PokerState; movedTo?: string }>>;
  /** Gives up the seat. `left` is false if the player has to wait until the end of the hand. */
  leave(lost?: ShownMatch): Promise<LeaveAnswer>;
  rebuy(amount: number): Promise<Answer<{ credit: number }>>;
  /**
   * Plays an action; the next state shows the result. `amount` is the total bet to raise to, or the
   * positions of the cards to exchange. `turn` is the number of the turn that the player saw.
   */
  act(action: string, amount?: number | number[], turn?: number): void;
  sitout(): void;
  sitback(): void;
  chat(text: string): Promise<Answer>;
  /** Missing in demo mode, which has no private tables. */
  priv?<R extends keyof PrivateRequests>(
    request: R,
    data: PrivateRequests[R][0],
  ): Promise<Answer<PrivateRequests[R][1]>>;
}

export const openNet = (): PokerNet =>
  VeskProfile.mode === 'remote' ? remoteNet(SECTION) : demoNet(SECTION);
