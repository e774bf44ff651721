import type { PoolBall } from '../../../../logic/pool/physics.ts';
import { need } from '../../../base/dom.ts';
import { fmt, setText } from '../../../base/text.ts';
import { redraw } from '../redraw.ts';
import { seatOffset, tableSeats } from '../seats.ts';
import { hasTurn } from '../turn.ts';
import type { TableState } from '../types.ts';
import { duelStrip } from './duel.ts';
import type { PoolEvent, PoolGame, PoolUi, PoolView } from './types.ts';

/** Positions of the players' plates in the hall, the viewer's own first. */
const PLATES = {
  2: [
    [150, 214],
    [1340, 214],
  ],
} as const;

/** What the screen knows in addition to the table's state. */
interface Now {
  balls?: PoolBall[];
  /** Whether a shot is being animated. */
  rolling: boolean;
  /** Whether the player's own shot is being sent. */
  sending: boolean;
  /** Whether the player may aim and shoot. */
  mine: boolean;
}

/**
 * Controls all texts and numbers: plates, stake and turn in the hall, player strip and message at
 * the table.
 */
export function poolHud<V extends PoolView, E extends PoolEvent>(game: PoolGame<V, E>) {
  type State = TableState<V, E>;
  let balls: PoolBall[] | undefined;
  let shown: { S: State; ui: PoolUi } | undefined;

  const duel = duelStrip(game.skin);
  const seats = tableSeats<State>({
    host: need('sala'),
    platePositions: PLATES,
    decorate({ root, line }, seat, S) {
      root.id = `plate${seatOffset(seat, S)}`;
      if (S.seats[seat] && S.game && balls) return game.line(line, seat, S.game, balls);
      const waits = !S.seats[seat] && S.phase === 'waiting';
      redraw(line, waits, () => (waits ? ['așteaptă jucător'] : []));
    },
  });

  const side = (seat: number, S: State) => {
    const player = S.seats[seat];
    return {
      name: player ? (player.me ? 'Tu' : player.name) : undefined,
      turn: S.phase === 'playing' && S.current === seat,
      ...(S.game && balls && game.standing(seat, S.game, balls)),
    };
  };

  const nameOf = (seat: number, S: State) => S.seats[seat]?.name ?? '';

  const turnText = (S: State, own: boolean): string => {
    if (S.phase === 'waiting') return 'Se așteaptă jucători';
    if (!hasTurn(S)) return 'Partida s-a terminat';
    return game.turn(own ? undefined : nameOf(S.current, S));
  };

  const message = (S: State, { rolling, sending, mine }: Now): string => {
    if (rolling) return '';
    if (S.phase === 'waiting') return 'Se așteaptă jucători';
    if (!hasTurn(S)) return '';
    if (S.game && mine) return game.task(S.game);
    return sending ? 'Se lovește…' : `${nameOf(S.current, S)} ochește…`;
  };

  const tick = () => {
    seats.tick();
    duel.tick(shown?.S.phase === 'playing' ? shown.ui.timeLeft() : undefined);
  };

  return {
    tick,
    show(S: State, ui: PoolUi, now: Now): void {
      shown = { S, ui };
      balls = now.balls;
      const near = Math.max(0, S.me);
      // The player's turn is shown even while the previous shot is still being animated.
      const turn = hasTurn(S) && S.current === S.me;
      seats.show(S, ui);
      duel.show(side(near, S), side(1 - near, S));
      need('stage').classList.toggle('mine', turn);
      setText(need('sTurnTxt'), turnText(S, turn));
      setText(need('sStake'), fmt(S.stake));
      setText(need('sPot'), fmt(S.stake * S.seatsN));
      const text = 'E rândul tău! Fă zoom pe masă ca să lovești';
      setText(need('zHint'), turn ? text : 'Fă zoom pe masă ca să vezi jocul');
      need<HTMLButtonElement>('btnHit').disabled = !now.mine;
      setText(need('bMsg'), message(S, now));
      need('bMsg').classList.toggle('mine', now.mine);
      game.show?.(S, near);
      tick();
    },
  };
}
