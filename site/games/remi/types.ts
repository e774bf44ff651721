/*
 * Ties the generic table state and interface handle to the rummy game's own types.
 */
import type { RemiEvent, RemiGame, RemiView } from '../../../logic/rummy/remi/match.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type { Variant } from '../../../logic/rummy/remi/match.ts';
export type RemiState = TableState<RemiView, RemiEvent>;
export type RemiUi = Ui<RemiGame>;
