/*
 * Binds the match screen's generic state and interface types to backgammon's view, events and
 * engine; a board event may come from the table or the game.
 */
import type { TableGameEvent, TableGameView } from '../../../logic/boards/backgammon/match.ts';
import type { TableEngine } from '../../../logic/boards/backgammon.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type BoardState = TableState<TableGameView, TableGameEvent>;
export type BoardEvent = TableEvent | TableGameEvent;
export type BoardUi = Ui<typeof TableEngine.Game>;
