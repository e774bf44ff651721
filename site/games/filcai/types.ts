/*
 * Combines the shared table types with this game's view and events, so its screen code handles
 * both kinds of event through one type.
 */
import type { FilcaiEvent } from '../../../logic/cards/filcai/rules.ts';
import type { FilcaiView } from '../../../logic/cards/filcai.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import type { TableState } from '../../screens/match/types.ts';

export type FilcaiState = TableState<FilcaiView, FilcaiEvent>;
export type FilcaiTableEvent = TableEvent | FilcaiEvent;
