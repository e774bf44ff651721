/*
 * Binds the general table state and handle to the arena engine's types.
 */
import type { ArenaEngine, ArenaEvent, ArenaView } from '../../../logic/party/arena.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type ArenaState = TableState<ArenaView, ArenaEvent>;
export type ArenaUi = Ui<typeof ArenaEngine.Game>;
