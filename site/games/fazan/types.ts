/*
 * Binds the shared match types to Fazan's view, events and engine.
 */
import type { FazanEngine, FazanEvent, FazanView } from '../../../logic/party/fazan.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

export type FazanState = TableState<FazanView, FazanEvent>;
export type FazanUi = Ui<typeof FazanEngine.Game>;
