import type { WhistEvent } from '../../../logic/cards/whist/rules.ts';
import type { WhistView } from '../../../logic/cards/whist.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import type { TableState } from '../../screens/match/types.ts';

export type WhistState = TableState<WhistView, WhistEvent>;
export type WhistTableEvent = TableEvent | WhistEvent;
