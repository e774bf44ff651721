import type {
  Action,
  ActionOf,
  AnyGame,
  Engine,
  EventOf,
  ViewOf,
} from '../../../logic/match/game.ts';
import type { Phase, Summary, TableEvent, TableView } from '../../../logic/match/table.ts';
import type { Shown } from '../../../logic/portal/account.ts';
import type { Left, SeatGiven, TablePushes } from '../../../logic/portal/table-pushes.ts';
import type { ChatLine } from '../../shell/social/chat.ts';
import type { Answer, TableId } from '../tables/connection.ts';
import type { Emitter } from '../tables/emitter.ts';
import type { TableList } from '../tables/list-window.ts';
import type { LeaveAnswer } from '../tables/stand-up.ts';

/** The table as this player sees it, with what happened since the state before. */
export interface TableState<View, Event = never> extends TableView<View> {
  ev: (TableEvent | Event)[];
  /** This player's place on the waiting list, from 1. */
  queuePos?: number;
  /** Friends who have been called and may still come. */
  called?: string[];
}

/** A state of any game, for what all screens share. */
export type AnyState = TableState<unknown, unknown>;

interface Person {
  uid: number | string;
  name: string;
}

/** A table in the list; demo tables tell nothing about people. */
export interface TableLine extends Summary {
  people?: Person[];
  waiting?: Person[];
  queue?: number;
  phase?: Phase;
}

/** A tournament's table waits so long for the player. */
export type TourneyCall = Pick<SeatGiven, 'id' | 'waitMs'>;

export interface MatchList extends TableList<TableLine> {
  queuedAt?: TableId | null;
  /** While the player is in a match at `seatedAt`. */
  calledTo?: TourneyCall;
}

export interface Seated<S = AnyState> {
  state?: S;
  queued?: boolean;
  pos?: number;
}

export interface MatchEvents<S = AnyState> extends Pick<TablePushes, 'seated' | 'queueMsg'> {
  online: boolean;
  state: S;
  gone?: string;
  lobby: { tables: TableLine[] };
  left: Left;
  chat: ChatLine;
  chatHistory: ChatLine[];
}

/** The way to the tables of one game, on the game server or in the page. Nothing here rejects. */
export interface MatchNet<S = AnyState> extends Emitter<MatchEvents<S>> {
  lobby(): Promise<Answer<MatchList>>;
  watch(id: TableId): Promise<Answer<{ state: S }>>;
  sit(id: TableId, seat: number | null): Promise<Answer<Seated<S>>>;
  /** `turn` is the one that the player saw. */
  act(action: Action, turn?: number): Promise<Answer>;
  /** Gives up the seat at that table, or at the one that the page shows. */
  leave(lost?: Shown): Promise<LeaveAnswer>;
  unqueue(): Promise<Answer>;
  /** Call it again and again while the player looks for a friend to call: computers wait then. */
  look(): void;
  chat(text: string): Promise<Answer>;
}

/** Works out a computer's action away from the page's own thread. */
export type Think = (g: unknown, seat: number) => Promise<Action>;

type StateOf<G> = TableState<ViewOf<G>, EventOf<G>>;
type EventsOf<G> = (TableEvent | EventOf<G>)[];

/** What a game's screen gives to the shell; everything but its own board comes from there. */
export interface MatchOptions<G extends AnyGame> {
  /** The game's id: its namespace, settings and demo tables. */
  game: string;
  title: string;
  Engine: Engine<G>;
  /** Draws the state; the events only add sound and movement. */
  render(S: StateOf<G>, ev: EventsOf<G>, ui: Ui<G>): void;
  /** What another player did, in words for those who cannot see the board; nothing for the rest. */
  told?(event: TableEvent | EventOf<G>, S: StateOf<G>): string | undefined;
  /** A further line on a table's card. */
  lobbyLine?(line: TableLine): string;
  /** Sounds by name: one of the tables' own, or an address below the site's top folder. */
  sounds?: Record<string, string>;
  /** Called four times a second. */
  tick?(S: StateOf<G>, ui: Ui<G>): void;
  /** How long the board still plays before the result is shown. */
  resultDelay?(S: StateOf<G>, ev: EventsOf<G>): number;
  /** Where a seat's speech bubble points to. */
  bubbleAt?(seat: number, S: StateOf<G>): [x: number, y: number];
  think?: Think;
}

export interface Ui<G extends AnyGame = AnyGame> {
  $(id: string): HTMLElement | null;
  fmt(amount: unknown): string;
  esc(text: unknown): string;
  toast(text: string, ms?: number): void;
  modal: typeof import('../tables/question.ts').ask;
  play(sound: string): void;
  stage: HTMLElement;
  readonly S: StateOf<G> | null;
  me(): boolean;
  myTurn(): boolean;
  /** Something that the player has done is on its way: the table does not show it yet. */
  sending(): boolean;
  /** The player's turn, with nothing on its way. */
  mayAct(): boolean;
  timeLeft(): number;
  /** Give the turn where the player was asked before: the answer may come in another. */
  act(action: ActionOf<G> | { type: 'botLv'; level: number }, turn?: number): Promise<Answer>;
  lobby(): Promise<Answer<MatchList>>;
  goTable(id: TableId): Promise<void>;
  /** Answers true where the seat is kept, because a match has begun. */
  leaveTable(): Promise<boolean>;
  sit(seat: number | null): Promise<void>;
}
