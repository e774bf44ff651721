import type { ShownMatch } from '../../../logic/portal/account.ts';
import { VeskCatalog } from '../../../logic/portal/catalog.ts';
import { guardLeaving } from '../../base/back-button.ts';
import { el, need } from '../../base/dom.ts';
import { goHome } from '../../base/navigation.ts';
import { waitAtLeast } from '../../base/pending-stakes.ts';
import { isInRound } from '../../base/round.ts';
import { toast } from '../../base/toast.ts';
import { ask, type Choice, closeQuestion } from '../tables/question.ts';
import { seatLeaver } from '../tables/stand-up.ts';
import type { AnyState, MatchNet } from './types.ts';

interface LeavingOptions {
  game: string;
  net: MatchNet;
  state(): AnyState | null;
  showTables(): void;
}

/**
 * Handles all ways to leave a table: the buttons, links to other pages and the end of a
 * tournament's match.
 */
export function leaving({ game, net, state, showTables }: LeavingOptions) {
  const playing = () => state()?.phase === 'playing';
  const seated = () => (state()?.me ?? -1) >= 0;
  const seat = seatLeaver({
    on: net.on,
    leave: net.leave,
    at() {
      const S = state();
      return S ? { id: S.id, seated: seated(), round: S.round } : undefined;
    },
    showTables,
    done: 'Te-ai ridicat de la masă',
    question: go => question(go),
    home: goHome,
    maxWaitMs: 4000,
  });
  /** Whether the table has no stake, as at tournaments. */
  const hasNoStake = () => state()?.stake === 0;

  const atTourney = () => String(state()?.id).startsWith('turneu-');
  const lobby = `turneu_${game}`;
  const hasTourney = VeskCatalog.GAMES.some(({ id }) => id === lobby);
  /** Opens the tournament's lobby, which shows the player what comes next. */
  const toTourney = () => {
    const ended = state()?.id;
    toast('Masa de turneu s-a încheiat. Te ducem în lobby-ul turneului…', 2500);
    setTimeout(() => {
      // After a reconnection, the page may already show the table of the next round.
      if (state()?.id === ended) location.href = `../${lobby}/index.html`;
    }, 1800);
  };

  net.on('left', ({ id, tourney, through }) => {
    if (!tourney || !hasTourney) seat.seatIsFree(id);
    else if (playing() && seated() && !hasNoStake()) {
      // The tournament table no longer waits for the player, who is still in a match at another
      // table. The page keeps showing that match. With `through`, the player advances to the next
      // round anyway, so no message is needed.
      if (!through) toast('Masa ta de turneu nu te-a mai așteptat.', 4000);
    } else toTourney();
  });

  const lossText = el('span');
  /** Asks whether to give up the running match; used for every way of leaving the table. */
  const question = (go: (lost?: ShownMatch) => void, stay?: () => void): void => {
    const lost = seat.shown();
    lossText.textContent = hasNoStake()
      ? 'Dacă pleci acum, pierzi partida.'
      : 'Dacă pleci acum, pierzi miza pusă la această partidă.';
    const choices: Choice[] = [
      ['RĂMÂN', 'gold', stay],
      ['PLEC', 'danger', () => go(lost)],
    ];
    ask('PĂRĂSEȘTI PARTIDA?', lossText, choices, stay);
  };

  need('btnLeave').addEventListener('click', () => {
    if (isInRound()) question(lost => void seat.standUp(undefined, lost));
    else void seat.standUp();
  });
  guardLeaving(isInRound, () => (seated() ? seat.goHome() : goHome()));

  const confirmLeaving = () =>
    new Promise<ShownMatch | false | undefined>(decide => question(decide, () => decide(false)));
  /**
   * Gives up the seat. Resolves to true if the player has to confirm first because a match has
   * begun; otherwise to false, usually at the latest after 3 seconds.
   */
  const leaveTable = (lost?: ShownMatch) =>
    new Promise<boolean>(done => {
      if (!seated()) return done(false);
      if (isInRound() && !lost) return done(true);
      void seat.tryLeave(() => done(false), lost).then(begun => begun && done(true));
      void waitAtLeast(3000).then(() => done(false));
    });

  return {
    /**
     * Asks whether the running match may be given up. Resolves to that match, to false if the
     * player wants to stay, or to undefined if no match is running.
     */
    async mayLeave(): Promise<ShownMatch | false | undefined> {
      if (!seated() || !isInRound()) return undefined;
      const agreed = await confirmLeaving();
      // The match may have ended while the question was open.
      return isInRound() ? agreed : undefined;
    },
    /**
     * Gives up the seat so that the player can go elsewhere. Resolves to false if the player
     * decides to stay.
     */
    async leave(lost?: ShownMatch): Promise<boolean> {
      for (let agreed: ShownMatch | false | undefined = lost; await leaveTable(agreed); ) {
        agreed = await confirmLeaving();
        if (!agreed) return false;
      }
      return true;
    },
    /**
     * Closes the question when the match has ended: leaving costs nothing any more, and the
     * question would cover the result.
     */
    matchEnded(): void {
      if (lossText.isConnected && !need('modal').hidden) closeQuestion();
    },
    atTourney,
    toTourney,
    standUp: seat.standUp,
    leaveTable,
  };
}
