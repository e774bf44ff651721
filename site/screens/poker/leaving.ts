import type { ShownMatch } from '../../../logic/portal/account.ts';
import { lobbyHref } from '../../base/addresses.ts';
import { guardLeaving } from '../../base/back-button.ts';
import { need } from '../../base/dom.ts';
import { openPage } from '../../base/navigation.ts';
import { waitAtLeast } from '../../base/pending-stakes.ts';
import { isInRound } from '../../base/round.ts';
import { fmt } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCredit } from '../tables/credit.ts';
import { ask, type Choice } from '../tables/question.ts';
import { seatLeaver } from '../tables/stand-up.ts';
import type { PokerNet, PokerState } from './net.ts';

const IN_TOURNEY =
  'Rămâi în turneu: cât lipsești, mâinile tale se pasează automat (plătești blindurile). Te poți întoarce oricând din lista meselor.';
const FOLDS =
  'Ești într-o mână. Dacă te ridici acum, renunți la ea (fold). Jetoanele rămase se întorc în cont.';
const MAX_WAIT_MS = 5000;
/**
 * How long to wait for the seat to be given up before another page or table opens. On a slow
 * connection, the page waits longer.
 */
const LEAVE_MS = 3000;

interface LeavingOptions {
  net: Pick<PokerNet, 'leave' | 'on'>;
  state(): PokerState | undefined;
  openList(): void;
}

/** Returns to the lobby; for players of the evening tournament, to the tournament's own lobby. */
function home(): void {
  const query = new URLSearchParams(location.search);
  if (!query.has('turneu')) return openPage(lobbyHref());
  const embedded = query.get('embedded') === '1' ? '?embedded=1' : '';
  openPage(`../turneu/index.html${embedded}`);
}

/** Handles leaving the seat and returning to the lobby, which also gives up the seat. */
export function leaving({ net, state, openList }: LeavingOptions) {
  const seat = seatLeaver({
    on: net.on,
    // Reads `net.leave` anew for each call, because the tournament replaces this function.
    leave: lost => net.leave(lost),
    at() {
      const S = state();
      return S && { id: S.id, seated: S.you >= 0, round: S.handNo };
    },
    showTables: openList,
    later: 'Te ridici după mâna curentă',
    question: go => question(go),
    home,
    maxWaitMs: MAX_WAIT_MS,
  });
  const { standUp } = seat;
  const me = () => state()?.seats[state()?.you ?? -1];
  const playing = () => {
    const player = me();
    return player?.inHand && !player.folded && !state()?.result;
  };

  /**
   * Asks for confirmation before the player leaves. `go` gets the hand that the player agrees to
   * lose.
   */
  const question = (go: (lost?: ShownMatch) => void, stay?: () => void): void => {
    const lost = seat.shown();
    if (state()?.tour) {
      return ask(
        'ÎNAPOI ÎN MENIU?',
        IN_TOURNEY,
        [
          ['RĂMÂN', 'ghost', stay],
          ['IES', 'gold', () => go(lost)],
        ],
        stay,
      );
    }
    const text = playing() ? FOLDS : 'Te ridici de la masă. Jetoanele se întorc în contul tău.';
    const choices: Choice[] = [
      ['NU', 'ghost', stay],
      ['DA, MĂ RIDIC', 'danger', () => go(lost)],
    ];
    ask('TE RIDICI?', text, choices, stay);
  };

  const goHome = guardLeaving(isInRound, () => {
    if (!me()) home();
    else if (state()?.tour) question(home);
    else seat.goHome();
  });
  need('btnLeave').addEventListener('click', () => {
    if (!playing()) return void standUp();
    if (state()?.tour) {
      return ask('LA LISTA MESELOR?', IN_TOURNEY, [
        ['RĂMÂN', 'ghost'],
        ['DA', 'gold', () => void standUp()],
      ]);
    }
    question(lost => void standUp(undefined, lost));
  });

  net.on('left', ({ id, chips, credit }) => {
    if (Number.isFinite(credit)) VeskProfile.takeCredit(credit);
    showCredit();
    toast(`Ai încasat ${fmt(chips)} în cont`);
    seat.seatIsFree(id);
  });

  /**
   * Asks a seated player for confirmation before an invitation is accepted. Resolves to false if
   * the player stays.
   */
  const mayLeave = (): Promise<ShownMatch | false | undefined> =>
    new Promise(decide => {
      if (!me()) return decide(undefined);
      // A player without chips has nothing to lose.
      if (!isInRound()) return decide(seat.shown());
      question(decide, () => decide(false));
    });
  /** Gives up the seat before another page or table opens. Returns false if the player stays. */
  const leave = async (lost?: ShownMatch): Promise<boolean> => {
    if (!me()) return true;
    const agreed = lost ?? (await mayLeave());
    if (agreed === false) return false;
    // In a tournament, the player keeps the seat.
    if (state()?.tour) return true;
    const begun = await Promise.race([seat.tryLeave(undefined, agreed), waitAtLeast(LEAVE_MS)]);
    // If a new hand has begun meanwhile, asks again.
    return !begun || leave();
  };

  const plays = (): boolean => Boolean(me() && (state()?.tour || playing()));

  return { standUp, goHome, mayLeave, leave, plays };
}
