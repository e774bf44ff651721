import type { BingoEvent, BingoView } from '../../../logic/party/bingo.ts';
import type { TableState } from '../../screens/match/types.ts';

export type BingoState = TableState<BingoView, BingoEvent>;
