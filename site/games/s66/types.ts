import type { S66Engine } from '../../../logic/cards/s66.ts';
import type { EventOf, ViewOf } from '../../../logic/match/game.ts';
import type { TableState, Ui } from '../../screens/match/types.ts';

type Game = (typeof S66Engine)['Game'];
export type S66View = ViewOf<Game>;
export type S66State = TableState<S66View, EventOf<Game>>;
export type S66Ui = Ui<Game>;
