import { VeskCatalog } from '../../../logic/portal/catalog.ts';
import { el, need } from '../../base/dom.ts';
import { goHome } from '../../base/navigation.ts';
import { isInRound } from '../../base/round.ts';
import { toast } from '../../base/toast.ts';
import { seatLeaver } from '../tables/leaving.ts';
import { closeQuestion, confirm } from '../tables/question.ts';
import type { AnyState, MatchNet } from './types.ts';

interface LeavingOptions {
  game: string;
  net: MatchNet;
  state(): AnyState | null;
  showTables(): void;
}

/** Handles leaving a match table, also at the end of a tournament's match. */
export function leaving({ game, net, state, showTables }: LeavingOptions) {
  const seated = () => (state()?.me ?? -1) >= 0;
  /** Whether the table has no stake, as at tournaments. */
  const hasNoStake = () => state()?.stake === 0;
  const atTourney = () => String(state()?.id).startsWith('turneu-');
  const lobby = `turneu_${game}`;
  const hasTourney = VeskCatalog.GAMES.some(({ id }) => id === lobby);
  /** Whether the page is about to open the tournament's lobby. */
  let opensTourney = false;
  /** Opens the tournament's lobby, which shows the player what comes next. */
  const toTourney = () => {
    const ended = state()?.id;
    opensTourney = true;
    toast('Masa de turneu s-a încheiat. Te ducem în lobby-ul turneului…', 2500);
    setTimeout(() => {
      opensTourney = false;
      // After a reconnection, the page may already show the table of the next round.
      if (state()?.id === ended) location.href = `../${lobby}/index.html`;
    }, 1800);
  };

  const lossText = el('span');
  const seat = seatLeaver({
    on: net.on,
    leave: net.leave,
    at() {
      const S = state();
      return S ? { id: S.id, joined: seated() || Boolean(S.queuePos), round: S.round } : undefined;
    },
    confirm() {
      lossText.textContent = hasNoStake()
        ? 'Dacă pleci acum, pierzi partida.'
        : 'Dacă pleci acum, pierzi miza pusă la această partidă.';
      return confirm('PĂRĂSEȘTI PARTIDA?', lossText, ['RĂMÂN', 'gold'], ['PLEC', 'danger']);
    },
    showTables,
    done: 'Te-ai ridicat de la masă',
    home() {
      if (!opensTourney) goHome();
    },
  });

  net.on('left', ({ id, tourney, through }) => {
    if (!tourney || !hasTourney) seat.seatIsFree(id);
    else if (state()?.phase === 'playing' && seated() && !hasNoStake()) {
      // The tournament table no longer waits for the player, who is still in a match at another
      // table. The page keeps showing that match. With `through`, the player advances to the next
      // round anyway, so no message is needed.
      if (!through) toast('Masa ta de turneu nu te-a mai așteptat.', 4000);
    } else toTourney();
  });
  /** Gives up the seat. During a match, the player has to confirm first. */
  const standUp = async (then?: () => void) =>
    seat.standUp(then, isInRound() ? await seat.confirm() : undefined);
  need('btnLeave').addEventListener('click', () => void standUp());

  return {
    waysOut: {
      ...seat.waysOut,
      async mayLeave() {
        const agreed = await seat.waysOut.mayLeave();
        // The match may have ended while the question was open.
        return isInRound() ? agreed : undefined;
      },
    },
    /**
     * Closes the question when the match has ended: leaving costs nothing any more, and the
     * question would cover the result.
     */
    matchEnded(): void {
      if (lossText.isConnected && !need('modal').hidden) closeQuestion();
    },
    /**
     * Gives up the seat without asking. Resolves to false if a match has begun, so that the player
     * keeps the seat.
     */
    leaveTable: async () => !seated() || (!isInRound() && seat.giveUp(() => {})),
    atTourney,
    toTourney,
    standUp,
  };
}
