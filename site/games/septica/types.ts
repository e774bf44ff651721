import type { SepticaEngine } from '../../../logic/cards/septica.ts';
import type { EventOf, ViewOf } from '../../../logic/match/game.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

type Game = (typeof SepticaEngine)['Game'];
export type SepticaView = ViewOf<Game>;
export type SepticaState = TableState<SepticaView, EventOf<Game>>;
export type SepticaUi = Ui<Game>;
