import type { HouseId } from '../../logic/portal/game-calls.ts';
import { HOUSE_GAMES, SLOT_GAME } from '../../logic/portal/play.ts';
import { demoHouseGame, demoPinball, demoSlot } from './demo-games.ts';
import { onServer, type Play } from './play.ts';
import { link } from './player.ts';

// What the screens of slots and house games can do. They never see whether the game server or
// the page itself decides.

const house = (id: HouseId): Play => {
  if (!Object.hasOwn(HOUSE_GAMES, id)) throw new Error(`Lipsește logica jocului ${id}`);
  return link.mode === 'remote' ? onServer(id) : demoHouseGame(id, HOUSE_GAMES[id]);
};

export interface SpinRequest {
  lines?: number;
  bet?: number;
  held?: unknown;
}

/** A win that waits can be collected, gambled on a colour, or gambled by half. */
const winActions = ({ act }: Play) => ({
  collect: () => act('collect'),
  gamble: (red: boolean) => act('gamble', { red: Boolean(red) }),
  half: () => act('half'),
});

export function game(id: string) {
  const play =
    link.mode === 'remote' ? onServer(`slot/${encodeURIComponent(id)}`) : demoSlot(id, SLOT_GAME);
  return {
    state: play.state,
    spin: (request: SpinRequest = {}) => play.act('spin', request),
    ...winActions(play),
  };
}

export function vpoker(id: 'vpoker' | 'starpoker' | 'doiari' | 'vpdeluxe' = 'vpoker') {
  const play = house(id);
  return {
    state: play.state,
    deal: (bet: number, { coins }: { coins?: number } = {}) => play.act('deal', { bet, coins }),
    draw: (held: boolean[]) => play.act('draw', { held }),
    ...winActions(play),
  };
}

export function stud(id: 'caribbean' | 'oasis') {
  const { state, act } = house(id);
  return {
    state,
    deal: (ante: number) => act('deal', { ante }),
    swap: (idx: number[]) => act('swap', { idx }),
    fold: () => act('fold'),
    raise: () => act('raise'),
  };
}

export function trio() {
  const { state, act } = house('trio');
  return {
    state,
    deal: (ante: number, pp = 0) => act('deal', { ante, pp }),
    fold: () => act('fold'),
    play: () => act('play'),
  };
}

export function sicbo() {
  const { state, act } = house('sicbo');
  return { state, roll: (bets: Record<string, number>) => act('roll', { bets }) };
}

export function craps() {
  const { state, act } = house('craps');
  return {
    state,
    roll: (add: Record<string, number>) => act('roll', { add }),
    /** Without a list all that may come down does. */
    takedown: (keys: string[] | null) => act('takedown', { keys }),
  };
}

export function barbut() {
  const { state, act } = house('barbut');
  return { state, play: (bet: number) => act('play', { bet }) };
}

export function pinball() {
  const { state, act } = link.mode === 'remote' ? onServer('pinball') : demoPinball();
  return {
    state,
    start: (stake: number) => act('start', { stake }),
    end: (gid: string, score: number) => act('end', { gid, score }),
  };
}
