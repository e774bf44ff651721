import { Refusal } from '../../logic/base/error.ts';
import { fieldOf } from '../../logic/base/input.ts';
import type { LevelUp, LogicModule } from '../../logic/base/records.ts';
import { houseGames } from '../../logic/games.ts';
import type { GameOperations } from '../../logic/house/facts.ts';
import * as logic from '../../logic/index.ts';
import {
  initialState,
  moveCount,
  type Rules,
  runOperation,
  SLOT_GAME,
} from '../../logic/portal/operations.ts';
import type { LedgerChange } from '../ledger.ts';
import type { Services } from '../services.ts';
import type { Api, Call } from '../web/api.ts';
import { type Jackpot, jackpotOf } from './jackpots.ts';

// Actions of slots and single-player casino games. The rules in `logic/` decide the result; this
// file stores the game's state and records the credit.

const published = logic as unknown as Record<string, LogicModule | undefined>;

interface Game {
  id: string;
  played: GameOperations;
  module: LogicModule;
  rules: Rules;
  jackpot: Jackpot;
}

interface Stored {
  session: object;
  /** Number of rounds that the player has started in this game. */
  round: number;
}

export function slotAndHouseCalls(api: Api, services: Services): void {
  const { store, players, ledger, settings, rnd } = services;

  function open(id: string, played: GameOperations, player: number, theme?: unknown): Game {
    const module = published[played.rules];
    if (!module) throw new Refusal('Jocul nu este gata încă.', 404);
    const all = settings.all();
    const seed = module.cfgOf?.(all, id).jackpotSeed ?? 0;
    const jackpot = jackpotOf(services, id, player, seed);
    return {
      id,
      played,
      module,
      jackpot,
      rules: module.make({ settings: all, rnd, theme, game: id, jackpot }),
    };
  }

  function load({ id, module }: Game, player: number): Stored {
    const row = store.get<{ state: string; round: number }>(
      'SELECT state, round FROM play_states WHERE player = ? AND game = ?',
      player,
      id,
    );
    const session = { ...module.newSession(), ...(row && JSON.parse(row.state)) };
    return { session, round: row?.round ?? 0 };
  }

  function save({ id }: Game, player: number, { session, round }: Stored): void {
    store.run(
      `INSERT INTO play_states VALUES (?, ?, ?, ?)
       ON CONFLICT DO UPDATE SET round = excluded.round, state = excluded.state`,
      player,
      id,
      round,
      JSON.stringify(session),
    );
  }

  function act(game: Game, operation: string, { player, body }: Call): object {
    const { round: startsRound, returns } = game.played.operations[operation];
    const result = ledger.change(player.id, account => {
      const stored = load(game, player.id);
      const before = { ...account.prof };
      const reply = runOperation(game, operation, stored.session, account.prof, body);
      const counted = countedRounds(before, account.prof);
      // A disabled game accepts no new bets, but bets that are already on the table can still be
      // played to the end.
      if ((startsRound || counted) && reply.totalBet !== 0 && !settings.isOpen(game.id)) {
        throw new Refusal('Jocul este temporar indisponibil.');
      }
      stored.round += counted;
      recordCredit(account, game.id, returns, before, reply, `${stored.round}`);
      save(game, player.id, stored);
      return reply;
    });
    if (game.jackpot.taken() > 0) game.jackpot.won(player.name);
    return { ...result, profile: players.profile(player.id) };
  }

  const slot = (id: string, player: number): Game => {
    const theme = fieldOf(logic.SLOT_THEMES, id);
    if (!theme) throw new Refusal('Jocul nu există.', 404);
    return open(id, SLOT_GAME, player, theme);
  };

  /**
   * Registers calls whose names are built from the lists of games. TypeScript can't check such
   * names.
   */
  const on = api.on as unknown as (name: string, answer: (call: Call) => object) => void;

  on('GET /api/slot/:id/state', ({ player, params }) => {
    const game = slot(params.id, player.id);
    const { session } = load(game, player.id);
    const view = game.rules.view as (session: object) => object;
    return { session: view(session), move: moveCount(session) };
  });
  for (const operation in SLOT_GAME.operations) {
    on(`POST /api/slot/:id/${operation}`, call =>
      act(slot(call.params.id, call.player.id), operation, call),
    );
  }

  for (const [id, played] of Object.entries<GameOperations>(houseGames)) {
    on(`GET /api/${id}/state`, ({ player }) => {
      const game = open(id, played, player.id);
      const state = initialState(
        game.module,
        game.rules,
        load(game, player.id).session,
        game.jackpot,
      );
      return 'last' in state ? { ...state, last: game.jackpot.last() } : state;
    });
    for (const operation in played.operations) {
      on(`POST /api/${id}/${operation}`, call =>
        act(open(id, played, call.player.id), operation, call),
      );
    }
  }
}

/**
 * Returns 1 if the action was a paid round, otherwise 0. Each paid round increases `spins`; a new
 * level resets it, so the level is compared, too.
 */
const countedRounds = (before: LedgerChange['prof'], after: LedgerChange['prof']): number =>
  after.spins !== before.spins || after.level !== before.level ? 1 : 0;

/** Records how an action changed the credit: the stake, the level bonus and the winnings. */
function recordCredit(
  { prof, entry, tally }: LedgerChange,
  game: string,
  returns: 'win' | 'stakes' | undefined,
  before: LedgerChange['prof'],
  reply: Record<string, unknown>,
  round: string,
): void {
  const moved = prof.credit - before.credit;
  const levelUp = reply.levelUp as LevelUp | null | undefined;
  const staked = typeof reply.totalBet === 'number' ? reply.totalBet : Math.max(0, -moved);
  const income = moved - (levelUp?.bonus ?? 0) + staked;
  const rounds = countedRounds(before, prof);
  entry('stake', -staked, { game, round });
  if (returns === 'stakes') entry('refund', income, { game, round });
  else {
    entry('win', income, { game, round });
    if (rounds || income > 0) tally(game, rounds, Math.max(0, income), levelUp);
  }
}
