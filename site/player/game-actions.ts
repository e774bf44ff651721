import { type HouseId, houseGames } from '../../logic/games.ts';
import type { GameCalls, ReelRules, Slot, SlotRules } from '../../logic/portal/game-calls.ts';
import { SLOT_GAME } from '../../logic/portal/operations.ts';
import { demoHouseGame, demoPinball, demoSlot } from './demo-games.ts';
import { actionsOf, serverBackend } from './game-backend.ts';
import { buyPinball } from './pinball.ts';
import { link } from './player.ts';

// The actions that the screens of slots and house games call. The same functions work on the server
// and, in demo mode, in the page.

/** Returns the actions of a house game, such as `deal` and `draw`, typed by its calls. */
export function house<Id extends HouseId>(id: Id) {
  const played = houseGames[id];
  const backend = link.mode === 'remote' ? serverBackend(id) : demoHouseGame(id, played);
  return actionsOf<GameCalls[Id]>(backend, played.operations);
}

/** Returns the actions of a slot. `Rules` is the type of the rules that its theme uses. */
export function slot<Rules extends SlotRules = ReelRules>(id: string) {
  const backend =
    link.mode === 'remote' ? serverBackend('slot/:id', { id }) : demoSlot(id, SLOT_GAME);
  const game = actionsOf<Slot<Rules>>(backend, SLOT_GAME.operations);
  return { ...game, gamble: (red: boolean) => game.gamble({ red: Boolean(red) }) };
}

// These functions are part of `VeskProfile`. Newer games call `house` directly.

export function vpoker(id: 'vpoker' | 'starpoker' | 'doiari' | 'vpdeluxe' = 'vpoker') {
  const game = house(id);
  return {
    ...game,
    deal: (bet: number, { coins }: { coins?: number } = {}) => game.deal({ bet, coins }),
    draw: (held: boolean[]) => game.draw({ held }),
    gamble: (red: boolean) => game.gamble({ red: Boolean(red) }),
  };
}

export function stud(id: 'caribbean' | 'oasis') {
  const game = house(id);
  return {
    ...game,
    deal: (ante: number) => game.deal({ ante }),
    swap: (idx: number[]) => game.swap({ idx }),
  };
}

export function trio() {
  const game = house('trio');
  return { ...game, deal: (ante: number, pp = 0) => game.deal({ ante, pp }) };
}

export function sicbo() {
  const game = house('sicbo');
  return { ...game, roll: (bets: Record<string, number>) => game.roll({ bets }) };
}

export function craps() {
  const game = house('craps');
  return {
    ...game,
    roll: (add: Record<string, number>) => game.roll({ add }),
    /** Takes down the bets with these keys; `null` takes down all that may be removed. */
    takedown: (keys: string[] | null) => game.takedown({ keys }),
  };
}

export function barbut() {
  const game = house('barbut');
  return { ...game, play: (bet: number) => game.play({ bet }) };
}

export function pinball() {
  const remote = link.mode === 'remote';
  const backend = remote ? serverBackend('pinball') : demoPinball();
  const { state, start, end } = actionsOf<GameCalls['pinball']>(backend, { start: {}, end: {} });
  return {
    state,
    start: (stake: number) => (remote ? buyPinball(stake) : start({ stake })),
    end: (gid: string, score: number) => end({ gid, score }),
  };
}
