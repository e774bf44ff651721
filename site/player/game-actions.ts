import type {
  GameCalls,
  HouseId,
  ReelRules,
  Slot,
  SlotRules,
} from '../../logic/portal/game-calls.ts';
import { HOUSE_GAMES, SLOT_GAME } from '../../logic/portal/operations.ts';
import { demoHouseGame, demoPinball, demoSlot } from './demo-games.ts';
import { actionsOf, serverBackend } from './game-backend.ts';
import { buyPinball } from './pinball.ts';
import { link } from './player.ts';

// The actions that the screens of slots and house games call. The same functions work on the server
// and, in demo mode, in the page.

/** Returns the actions of a house game, such as `deal` and `draw`, typed by its calls. */
export function house<Id extends HouseId>(id: Id) {
  if (!Object.hasOwn(HOUSE_GAMES, id)) throw new Error(`Lipsește logica jocului ${id}`);
  const played = HOUSE_GAMES[id];
  const backend = link.mode === 'remote' ? serverBackend(id) : demoHouseGame(id, played);
  return actionsOf<GameCalls[Id]>(backend, played.operations);
}

/** Returns the actions of a slot. `Rules` is the type of the rules that its theme uses. */
export function slot<Rules extends SlotRules = ReelRules>(id: string) {
  const backend =
    link.mode === 'remote' ? serverBackend('slot/:id', { id }) : demoSlot(id, SLOT_GAME);
  const { state, spin, collect, gamble, half } = actionsOf<Slot<Rules>>(
    backend,
    SLOT_GAME.operations,
  );
  return { state, spin, collect, gamble: (red: boolean) => gamble({ red: Boolean(red) }), half };
}

export function vpoker(id: 'vpoker' | 'starpoker' | 'doiari' | 'vpdeluxe' = 'vpoker') {
  const { state, deal, draw, collect, gamble, half } = house(id);
  return {
    state,
    deal: (bet: number, { coins }: { coins?: number } = {}) => deal({ bet, coins }),
    draw: (held: boolean[]) => draw({ held }),
    collect,
    gamble: (red: boolean) => gamble({ red: Boolean(red) }),
    half,
  };
}

export function stud(id: 'caribbean' | 'oasis') {
  const { state, deal, swap, fold, raise } = house(id);
  return {
    state,
    deal: (ante: number) => deal({ ante }),
    swap: (idx: number[]) => swap({ idx }),
    fold,
    raise,
  };
}

export function trio() {
  const { state, deal, fold, play } = house('trio');
  return { state, deal: (ante: number, pp = 0) => deal({ ante, pp }), fold, play };
}

export function sicbo() {
  const { state, roll } = house('sicbo');
  return { state, roll: (bets: Record<string, number>) => roll({ bets }) };
}

export function craps() {
  const { state, roll, takedown } = house('craps');
  return {
    state,
    roll: (add: Record<string, number>) => roll({ add }),
    /** Takes down the bets with these keys; `null` takes down all that may be removed. */
    takedown: (keys: string[] | null) => takedown({ keys }),
  };
}

export function barbut() {
  const { state, play } = house('barbut');
  return { state, play: (bet: number) => play({ bet }) };
}

export function pinball() {
  const remote = link.mode === 'remote';
  const backend = remote ? serverBackend('pinball') : demoPinball();
  const { state, start, end } = actionsOf<GameCalls['pinball']>(backend, ['start', 'end']);
  return {
    state,
    start: (stake: number) => (remote ? buyPinball(stake) : start({ stake })),
    end: (gid: string, score: number) => end({ gid, score }),
  };
}
