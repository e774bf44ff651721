import { whole } from '../../logic/base/input.ts';
import type { JackpotStore, LogicModule, ProfileSnapshot } from '../../logic/base/records.ts';
import type { GameOperations } from '../../logic/house/facts.ts';
import {
  initialState,
  moveCount,
  type Rules,
  runOperation,
} from '../../logic/portal/operations.ts';
import { VeskRules } from '../../logic/portal/rules.ts';
import { scope } from '../base/scope.ts';
import { device } from '../base/storage.ts';
import { deleteSession, demoSession, keepPinballBest, pinballBest, reloadDemo } from './demo.ts';
import type { GameBackend } from './game-backend.ts';
import { mergeProfile } from './merge-records.ts';
import { link, prof } from './player.ts';
import { ApiError } from './rest.ts';

// In demo mode the page itself runs the game server's rules. The credit is stored on the device.

const snapshot = (): ProfileSnapshot => {
  const { credit, level, spins, played, loginClaimed, nextBonusAt, bestWin } = prof;
  return { credit, level, spins, played, loginClaimed, nextBonusAt, bestWin };
};

/** Returns what a module of this page has published globally under `name`, such as its rules. */
const published = <T>(name: string): T | undefined =>
  (scope as unknown as Record<string, T | undefined>)[name];

interface DemoGame {
  id: string;
  played: GameOperations;
  rules: Rules;
}

function act(game: DemoGame, operation: string, session: object, request: Record<string, unknown>) {
  const after = snapshot();
  try {
    const result = runOperation(game, operation, session, after, request);
    // Damaged data in the device's storage must not change the credit.
    if (Object.values(after).some(value => whole(value, 0) === undefined)) throw new Error();
    mergeProfile(after);
    return result;
  } catch (error) {
    const { code, message } = error as { code?: string; message: string };
    if (code) throw new ApiError(code, message);
    deleteSession(game.id);
    throw new ApiError('error', 'Jocul început nu mai poate continua. Începe unul nou.');
  }
}

function moduleOf(id: string, { rules }: GameOperations): LogicModule {
  const module = published<LogicModule>(rules);
  if (module) return module;
  throw new Error(`Lipsește ${rules.toLowerCase() === id ? `logica jocului ${id}` : rules}`);
}

export function demoSlot(id: string, played: GameOperations): GameBackend {
  const theme = published<{ id: string }>('VESK_THEME');
  if (theme?.id !== id) throw new Error('Tema jocului lipsește.');
  const module = moduleOf(id, played);
  const rules = module.make({ settings: link.settings, theme, rnd: Math.random, testMode: true });
  const game = { id, played, rules };
  const session = () => demoSession(id, module.newSession());
  return {
    state: async () => ({ session: structuredClone(session()), move: moveCount(session()) }),
    act: async (operation, request) => act(game, operation, session(), request),
  };
}

export function demoHouseGame(id: string, played: GameOperations): GameBackend {
  const module = moduleOf(id, played);
  const { settings } = link;
  const seed = module.cfgOf?.(settings, id).jackpotSeed;
  const jackpot = demoJackpot(id, seed ?? 0);
  const rules = module.make({ settings, game: id, rnd: Math.random, jackpot, testMode: true });
  const game = { id, played, rules };
  const session = () => demoSession(id, module.newSession());
  return {
    async state() {
      try {
        return initialState(module, rules, session(), jackpot);
      } catch {
        deleteSession(id);
        return initialState(module, rules, session(), jackpot);
      }
    },
    act: async (operation, request) => {
      const result = act(game, operation, session(), request);
      return seed === undefined ? result : { ...result, jackpotNow: jackpot.get() };
    },
  };
}

/**
 * Returns a jackpot that is stored on this device. It grows by fractions of a credit, but shows
 * whole credits.
 */
function demoJackpot(game: string, seed: number): JackpotStore {
  const key = `veskora_${game}_jackpot`;
  let amount = seed;
  /** Reads the jackpot from the device again, because another tab may have changed it. */
  const read = (): number => {
    const stored = Number.parseFloat(device.read(key) ?? '');
    if (Number.isFinite(stored)) amount = stored;
    return amount;
  };
  const keep = (value: number) => {
    amount = value;
    device.write(key, String(value));
  };
  return {
    get: () => Math.floor(read()),
    add: more => keep(read() + more),
    take: (less, floor) => keep(Math.max(floor, read() - less)),
  };
}

/** Pinball in demo mode: each game costs a stake, and the score wins no credit. */
export function demoPinball(): GameBackend {
  const board = (best: number) => ({ best, top: [], me: null });
  return {
    state: async () => ({ ...board(pinballBest()), stakes: link.settings.pinball.stakes }),
    act: async (operation, request) => {
      const { stake, score } = request;
      if (operation === 'end') return board(keepPinballBest(Number(score)));
      reloadDemo();
      const paid = whole(Math.round(Number(stake)), 1);
      if (!paid || paid > prof.credit)
        throw new ApiError('credit', 'Nu ai destul credit pentru miză.');
      const after = snapshot();
      after.credit -= paid;
      const levelUp = VeskRules.recordSpin(link.settings, after, paid);
      mergeProfile(after);
      return { gid: `local-${Date.now()}`, profile: after, levelUp };
    },
  };
}
