import type { SepticaRoEngine } from '../../../logic/cards/septicaro.ts';
import type { EventOf, ViewOf } from '../../../logic/match/game.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

type Game = (typeof SepticaRoEngine)['Game'];
export type SepticaRoView = ViewOf<Game>;
export type SepticaRoState = TableState<SepticaRoView, EventOf<Game>>;
export type SepticaRoUi = Ui<Game>;
