import type { TableConfig, TableEvent } from '../../../logic/poker/records.ts';
import type { PokerTableSummary, PokerView, TourStrip } from '../../../logic/poker/view.ts';
import type { Shown } from '../../../logic/portal/account.ts';
import type { LeftWithChips, TablePushes } from '../../../logic/portal/table-pushes.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { ChatLine } from '../../shell/social/chat.ts';
import type { Answer } from '../tables/connection.ts';
import type { Emitter } from '../tables/emitter.ts';
import type { LeaveAnswer } from '../tables/stand-up.ts';
import { demoNet } from './net-demo.ts';
import { remoteNet } from './net-remote.ts';
import { SECTION } from './variant.ts';

// The way to the poker tables: on the game server, or with computers in the page. The screen does
// not know which.

/** The table as this player sees it, with what happened since the state before. */
export interface PokerState extends PokerView {
  ev: TableEvent[];
  /** Those at the table whose line is lost. */
  away?: string[];
  /** Only at private tables. */
  priv?: { mine: boolean; ownerName: string };
  /** Only at tables of the tournament. */
  tour?: TourStrip;
}

/** A table in the list; a private one tells whose it is. */
export interface PokerLine extends PokerTableSummary {
  priv?: true;
  mine?: boolean;
  owner?: string;
  invitedN?: number;
}

interface PokerList {
  tables: PokerLine[];
  /** Where the player sits. */
  seatedAt: string | null;
  credit: number;
  /** False while poker is switched off. */
  enabled: boolean;
  /** False where there are no private tables. */
  privOn?: boolean;
}

export interface PokerNews extends Pick<TablePushes, 'privKicked'> {
  online: boolean;
  state: PokerState;
  gone?: string;
  lobby: { tables: PokerLine[] };
  left: LeftWithChips;
  seated: { id: string };
  chat: ChatLine;
  chatHistory: ChatLine[];
}

type Stakes = Pick<TableConfig, 'name' | 'sb' | 'bb' | 'minBuy' | 'maxBuy'>;

export interface PrivateInfo {
  mine: boolean;
  ownerName: string;
  invited: { id: number; name: string; online: boolean; seated: boolean }[];
}

/** What is asked about private tables, and what comes back. */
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

export interface PokerNet extends Emitter<PokerNews> {
  lobby(): Promise<Answer<PokerList>>;
  watch(id: string): Promise<Answer<{ state: PokerState }>>;
  /** `movedTo` names the table where there was a seat, when the chosen one was full. */
  sit(
    id: string,
    seat: number | null,
    buyIn: number,
  ): Promise<Answer<{ credit: number; state: PokerState; movedTo?: string }>>;
  /** `left` is false when the seat is given up after the hand. */
  leave(lost?: Shown): Promise<LeaveAnswer>;
  rebuy(amount: number): Promise<Answer<{ credit: number }>>;
  /**
   * The next state shows what came of it. The amount is a bet to raise to, or the cards to draw;
   * `turn` is the one that the player saw.
   */
  act(action: string, amount?: number | number[], turn?: number): void;
  sitout(): void;
  sitback(): void;
  chat(text: string): Promise<Answer>;
  /** Only with a game server. */
  priv?<R extends keyof PrivateRequests>(
    request: R,
    data: PrivateRequests[R][0],
  ): Promise<Answer<PrivateRequests[R][1]>>;
}

export const openNet = (): PokerNet =>
  VeskProfile.mode === 'remote' ? remoteNet(SECTION) : demoNet(SECTION);
