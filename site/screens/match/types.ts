import type {
  Action,
  ActionOf,
  AnyGame,
  Engine,
  EventOf,
  ViewOf,
} from '../../../logic/match/game.ts';
import type { Phase, Summary, TableEvent, TableView } from '../../../logic/match/table.ts';
import type { ShownMatch } from '../../../logic/portal/account.ts';
import type { SeatGiven, SeatLost, TableServerEvents } from '../../../logic/portal/table-events.ts';
import type { ChatMessage } from '../../shell/social/chat.ts';
import type { Answer, TableId } from '../tables/connection.ts';
import type { Emitter } from '../tables/emitter.ts';
import type { LeaveAnswer } from '../tables/leaving.ts';
import type { TableList } from '../tables/list-window.ts';

/** The table as this player sees it, with the events since the last state. */
export interface TableState<View, Event = never> extends TableView<View> {
  ev: (TableEvent | Event)[];
  /** This player's position on the waiting list, counted from 1. */
  queuePos?: number;
  /** Names of invited friends who may still join. */
  called?: string[];
}

/** A state of any game, for code that all match screens share. */
export type AnyState = TableState<unknown, unknown>;

interface Person {
  uid: number | string;
  name: string;
}

/** A table in the list. Demo tables have no information about people. */
export interface TableRow extends Summary {
  people?: Person[];
  waiting?: Person[];
  queue?: number;
  phase?: Phase;
}

/** A tournament table that waits for the player, and for how long. */
export type SeatSummons = Pick<SeatGiven, 'id' | 'waitMs'>;

export interface MatchList extends TableList<TableRow> {
  queuedAt?: TableId | null;
  /** The tournament table that waits while the player is still in a match at `seatedAt`. */
  calledTo?: SeatSummons;
}

export interface SeatReply<S = AnyState> {
  state?: S;
  queued?: boolean;
  pos?: number;
}

export interface MatchEvents<S = AnyState> extends Pick<TableServerEvents, 'seated' | 'queueMsg'> {
  online: boolean;
  stalled?: boolean;
  state: S;
  gone?: string;
  lobby: { tables: TableRow[] };
  left: SeatLost;
  chat: ChatMessage;
  chatHistory: ChatMessage[];
}

/**
 * Access to the tables of one game, on the game server or in the page (demo mode). Its promises
 * never reject.
 */
export interface MatchNet<S = AnyState> extends Emitter<MatchEvents<S>> {
  lobby(): Promise<Answer<MatchList>>;
  watch(id: TableId): Promise<Answer<{ state: S }>>;
  sit(id: TableId, seat: number | null): Promise<Answer<SeatReply<S>>>;
  /** `turn` is the number of the turn that the player saw when acting. */
  act(action: Action, turn?: number): Promise<Answer>;
  /**
   * Gives up the seat. `lost` is the table and the round that the player agrees to lose; without
   * it, the shown table is meant.
   */
  leave(lost?: ShownMatch): Promise<LeaveAnswer>;
  unqueue(): Promise<Answer>;
  /**
   * Keeps computer players away while the player looks for a friend to invite. Has to be called
   * repeatedly.
   */
  keepBotsAway(): void;
  chat(text: string): Promise<Answer>;
}

/** Calculates a computer player's action in a web worker. */
export type CalculateAction = (g: unknown, seat: number) => Promise<Action>;

type StateOf<G> = TableState<ViewOf<G>, EventOf<G>>;
type EventsOf<G> = (TableEvent | EventOf<G>)[];

/** What a game passes to the shared match screen, which provides everything except the board. */
export interface MatchOptions<G extends AnyGame> {
  /** The game's id, also the name of its realtime namespace and its section in the settings. */
  game: string;
  title: string;
  Engine: Engine<G>;
  /** Draws the state. The events only add sounds and animations. */
  render(S: StateOf<G>, ev: EventsOf<G>, ui: Ui<G>): void;
  /**
   * Describes another player's action for screen readers. Returns undefined for events that aren't
   * announced.
   */
  eventText?(event: TableEvent | EventOf<G>, S: StateOf<G>): string | undefined;
  /** Returns additional text for a table's card in the list. */
  lobbyLine?(row: TableRow): string;
  /**
   * Sounds by name: either the name of a shared table sound, or a file path below the site's root.
   */
  sounds?: Record<string, string>;
  /** Called four times a second. */
  tick?(S: StateOf<G>, ui: Ui<G>): void;
  /**
   * Returns how long the board's animations continue before the result is shown, in milliseconds.
   */
  resultDelay?(S: StateOf<G>, ev: EventsOf<G>): number;
  /** Returns the point on the stage at which a seat's chat bubble points. */
  bubbleAt?(seat: number, S: StateOf<G>): [x: number, y: number];
  think?: CalculateAction;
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
  /** Whether an action of the player has been sent, but the table's state doesn't show it yet. */
  sending(): boolean;
  /** Whether it is the player's turn and no action is being sent. */
  mayAct(): boolean;
  timeLeft(): number;
  /**
   * Sends an action. Pass `turn` if the player was asked a question first, because the turn may
   * have changed by the time of the answer.
   */
  act(action: ActionOf<G> | { type: 'botLv'; level: number }, turn?: number): Promise<Answer>;
  lobby(): Promise<Answer<MatchList>>;
  goTable(id: TableId): Promise<void>;
  /** Gives up the seat. Resolves to false if a match has begun, so that the player keeps the seat. */
  leaveTable(): Promise<boolean>;
  sit(seat: number | null): Promise<void>;
}
