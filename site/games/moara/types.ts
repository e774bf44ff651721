/*
 * Narrows the shared match types to this game's view, events and engine; with type-only imports,
 * it adds nothing at run time.
 */
import type { MoaraEvent, MoaraView } from '../../../logic/boards/moara/match.ts';
import type { MoaraEngine } from '../../../logic/boards/moara.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type MillState = TableState<MoaraView, MoaraEvent>;
export type MillEvent = TableEvent | MoaraEvent;
export type MillUi = Ui<typeof MoaraEngine.Game>;
