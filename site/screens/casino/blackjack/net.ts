import {
  type Action,
  BJEngine,
  type BlackjackRow,
  type BlackjackTable,
  type BlackjackView,
} from '../../../../logic/casino/blackjack.ts';
import { blackjackRows } from '../../../../logic/casino/config.ts';
import { VeskProfile } from '../../../player/profile.ts';
import type { Answer } from '../../tables/connection.ts';
import { attempt, ME } from '../../tables/demo.ts';
import { type CasinoNet, demoTables, remoteTables, type WithEvents } from '../net.ts';

export type View = WithEvents<BlackjackView>;
export type SeatView = NonNullable<View['seats'][number]>;
export type HandView = SeatView['hands'][number];

export interface BlackjackNet extends CasinoNet<BlackjackView, BlackjackRow> {
  /**
   * Sets the seat's total bet; 0 removes it. `turn` is the turn that the player saw, so that the
   * table can refuse a late bet.
   */
  bet(amount: number, turn?: number): Promise<Answer<{ bet: number }>>;
  /** Confirms the bet: the player is ready for the cards. */
  ready(turn?: number): void;
  /**
   * Plays the current hand. `turn` is the turn that the player saw, so that the table can refuse a
   * late action.
   */
  act(action: Action, turn?: number): Promise<Answer>;
}

function remote(): BlackjackNet {
  const { connection, ...common } = remoteTables<BlackjackView, BlackjackRow>('bj');
  return {
    ...common,
    bet: (amount, turn) => connection.ask('bet', { amount, turn }),
    ready: turn => connection.sendNow('ready', { turn }),
    act: (action, turn) => connection.ask('act', { action, turn }),
  };
}

/**
 * Maximum number of seats at a demo table. More would only stay empty, because the player is alone.
 */
const MAX_SEATS = 5;

function demo(): BlackjackNet {
  const settings = VeskProfile.settings();
  const { watchedTable, ...common } = demoTables<BlackjackView, BlackjackRow, BlackjackTable>({
    game: 'bj',
    section: settings.blackjack,
    open: hooks =>
      blackjackRows(settings).map(
        row => new BJEngine.Table({ ...row, seats: Math.min(row.seats, MAX_SEATS) }, hooks),
      ),
    seated: table => table.seatOf(ME) >= 0,
    sit: (table, player, seat) => table.sit(player, seat),
    leave: table => table.stand(ME),
  });
  return {
    ...common,
    async leave(shown) {
      const table = watchedTable();
      // The player has only agreed to give up an earlier hand.
      const isNew = shown && table?.phase === 'playing' && shown.round < table.round;
      return isNew ? { ok: true, begun: true } : common.leave();
    },
    async bet(amount, turn) {
      const table = watchedTable();
      if (!table) return { ok: false };
      return attempt(async () => ({ bet: await table.setBet(ME, amount, turn) }));
    },
    ready: turn => watchedTable()?.setReady(ME, turn),
    async act(action, turn) {
      const reply = await attempt(async () => ({
        done: await watchedTable()?.act(ME, action, turn),
      }));
      return reply.ok && !reply.done ? { ok: false } : reply;
    },
  };
}

/**
 * Returns access to the blackjack tables: on the game server, or in the page itself in demo mode.
 */
export const blackjackNet = (): BlackjackNet => (VeskProfile.mode === 'remote' ? remote() : demo());
