/*
 * Binds the general table types to this game; a table event here is either one of the table's own
 * or one of the game's.
 */
import type { LudoEvent, LudoView } from '../../../logic/boards/nutesupara/match.ts';
import type { NuTeSuparaEngine } from '../../../logic/boards/nutesupara.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type LudoState = TableState<LudoView, LudoEvent>;
export type LudoTableEvent = TableEvent | LudoEvent;
export type LudoUi = Ui<typeof NuTeSuparaEngine.Game>;
