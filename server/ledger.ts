import type { LevelUp, ProfileSnapshot, Settings } from '../logic/base/records.ts';
import { VeskRules } from '../logic/index.ts';
import type { Store } from './base/store.ts';
import { weekStart } from './base/week.ts';
import type { Players } from './players.ts';
import { boardOf, openRankings } from './rankings.ts';

// Credit changes only through this module. Each change is atomic: it completes before any other
// begins, and an exception undoes all of it.

type Kind =
  | 'stake'
  | 'win'
  | 'refund'
  | 'start'
  | 'reg_bonus'
  | 'bonus_welcome'
  | 'bonus_timed'
  | 'level_bonus'
  | 'ref_bonus'
  | 'newsletter'
  | 'gift';

interface EntryDetails {
  game?: string;
  /**
   * The number or id of the round, the id of the table, or, for an invitation bonus, the id of the
   * invited player.
   */
  round?: string;
  note?: string;
}

export interface LedgerChange {
  /** The player's credit and counters, to be changed in place. */
  prof: ProfileSnapshot;
  /** Records a change of `prof.credit` in the ledger. Required for every change. */
  entry(kind: Kind, amount: number, about?: EntryDetails): void;
  /**
   * Counts finished rounds and their winnings for history and rankings. Also records the bonus of a
   * completed level, so don't call `entry` for this bonus.
   */
  tally(game: string, rounds: number, won: number, levelUp?: LevelUp | null): void;
}

/** The credit operations of one table. */
export interface Bank {
  /** Takes a stake; returns false if the player doesn't have enough credit. */
  take(player: number, amount: number): boolean;
  /** Ends the player's round: settles the stake and pays the winnings, which may be 0. */
  pay(player: number, won: number): void;
  /** Returns a stake, or a part of it, to the player's credit. */
  refund(player: number, amount: number): void;
  /**
   * For poker, where chips stay on the table between hands: counts a finished hand and saves the
   * player's remaining chips.
   */
  keep(player: number, chips: number, round: { staked: number; won: number }): void;
  /**
   * Returns the player's remaining chips to their credit when they leave the table. Chips that they
   * bet in a running hand stay in the pot; `potBack` refunds them if the hand is cancelled.
   */
  cashOut(player: number, chips: number): void;
  /**
   * Call this when a hand ends with a winner. Players who left the table during the hand have lost
   * their bets, so `potBack` no longer refunds these.
   */
  potWon(): void;
  /**
   * Call this when a hand is cancelled. Refunds the bets of players who left the table during it.
   */
  potBack(): void;
}

export interface Ledger {
  change<T>(player: number, work: (account: LedgerChange) => T): T;
  give(player: number, kind: Kind, amount: number, note?: string): void;
  bank(game: string, table: string): Bank;
  /** Refunds the stakes that were on the tables when the server crashed. */
  refundOpen(): void;
}

interface Options {
  store: Store;
  players: Players;
  now: () => number;
  settings: () => Settings;
  /** Called after each change of the player's credit, level or number of rounds. */
  changed: (player: number) => void;
}

export function openLedger({ store, players, now, settings, changed }: Options): Ledger {
  const rankings = openRankings(store, now);

  function change<T>(player: number, work: (account: LedgerChange) => T): T {
    let hasChanged = false;
    const result = store.atomic(() => {
      const prof = players.profile(player);
      const before = { ...prof };
      let written = 0;
      const entry: LedgerChange['entry'] = (kind, amount, about = {}) => {
        if (amount === 0) return;
        written += amount;
        store.run(
          `INSERT INTO ledger (player, at, kind, amount, game, round, note)
           VALUES (?, ?, ?, ?, ?, ?, ?)`,
          player,
          now(),
          kind,
          amount,
          about.game ?? null,
          about.round ?? null,
          about.note ?? null,
        );
      };
      const done = work({
        prof,
        entry,
        tally(game, rounds, won, levelUp) {
          if (levelUp) entry('level_bonus', levelUp.bonus);
          countRounds(player, game, rounds, won);
        },
      });
      if (!Number.isSafeInteger(prof.credit) || prof.credit - before.credit !== written) {
        throw new Error(
          `Player ${player}: the change of credit doesn't match the ledger entries, which add up to ${written}.`,
        );
      }
      save(player, prof);
      hasChanged = (['credit', 'level', 'spins'] as const).some(key => prof[key] !== before[key]);
      return done;
    });
    if (hasChanged) changed(player);
    return result;
  }

  function save(player: number, prof: ProfileSnapshot): void {
    store.run(
      `UPDATE players SET credit = ?, level = ?, spins = ?, played = ?, login_claimed = ?,
       next_bonus_at = ?, best_win = ?, rev = rev + 1 WHERE id = ?`,
      prof.credit,
      prof.level,
      prof.spins,
      prof.played,
      prof.loginClaimed,
      prof.nextBonusAt,
      prof.bestWin,
      player,
    );
  }

  function countRounds(player: number, game: string, rounds: number, won: number): void {
    store.run(
      `INSERT INTO tallies (week, game, player, rounds, won, at) VALUES (?, ?, ?, ?, ?, ?)
       ON CONFLICT DO UPDATE SET rounds = rounds + excluded.rounds, won = won + excluded.won,
       at = excluded.at`,
      weekStart(now()),
      game,
      player,
      rounds,
      won,
      now(),
    );
    if (won > 0) rankings.add(boardOf(game), player, won);
  }

  function give(player: number, kind: Kind, amount: number, note?: string): void {
    change(player, ({ prof, entry }) => {
      prof.credit += amount;
      entry(kind, amount, { note });
    });
  }

  function bank(game: string, place: string): Bank {
    const stakeOf = (player: number): number =>
      store.get<{ amount: number }>(
        'SELECT amount FROM open_stakes WHERE player = ? AND game = ? AND place = ?',
        player,
        game,
        place,
      )?.amount ?? 0;
    const setStake = (player: number, amount: number, at = place): void => {
      store.run(
        'DELETE FROM open_stakes WHERE player = ? AND game = ? AND place = ?',
        player,
        game,
        at,
      );
      if (amount > 0) {
        store.run('INSERT INTO open_stakes VALUES (?, ?, ?, ?)', player, game, at, amount);
      }
    };
    const pot = `${place} pot`;
    const about: EntryDetails = { game, round: place };
    /** Counts a finished round for level, best win, history and ranking. */
    const count = ({ prof, tally }: LedgerChange, staked: number, won: number): void => {
      const levelUp = staked > 0 ? VeskRules.recordSpin(settings(), prof, staked) : null;
      prof.bestWin = Math.max(prof.bestWin, won);
      tally(game, staked > 0 ? 1 : 0, won, levelUp);
    };

    return {
      take: (player, amount) =>
        players.find(player) !== undefined &&
        change(player, ({ prof, entry }) => {
          if (!(amount >= 0) || prof.credit < amount) return false;
          prof.credit -= amount;
          entry('stake', -amount, about);
          setStake(player, stakeOf(player) + amount);
          return true;
        }),
      pay(player, won) {
        // The account may no longer exist: in a match without a stake, players can delete their
        // account before the match ends.
        if (!players.find(player)) return;
        change(player, account => {
          account.prof.credit += won;
          account.entry('win', won, about);
          count(account, stakeOf(player), won);
          setStake(player, 0);
        });
      },
      refund: (player, amount) =>
        change(player, ({ prof, entry }) => {
          prof.credit += amount;
          entry('refund', amount, about);
          setStake(player, stakeOf(player) - amount);
        }),
      keep: (player, chips, { staked, won }) =>
        change(player, account => {
          count(account, staked, won);
          setStake(player, chips);
        }),
      cashOut: (player, chips) =>
        change(player, account => {
          const left = stakeOf(player) - chips;
          if (left > 0) {
            count(account, left, 0);
            setStake(player, left, pot);
          }
          account.prof.credit += chips;
          account.entry('refund', chips, about);
          setStake(player, 0);
        }),
      potWon: () =>
        void store.run('DELETE FROM open_stakes WHERE game = ? AND place = ?', game, pot),
      potBack: () => refundStakes('WHERE game = ? AND place = ?', game, pot),
    };
  }

  function refundStakes(which = '', ...of: string[]): void {
    const open = store.all<{ player: number; game: string; place: string; amount: number }>(
      `SELECT player, game, place, amount FROM open_stakes ${which}`,
      ...of,
    );
    for (const { player, game, place, amount } of open) bank(game, place).refund(player, amount);
  }

  return { change, give, bank, refundOpen: refundStakes };
}
