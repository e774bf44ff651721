import { goBack } from '../../base/back-button.ts';
import { need } from '../../base/dom.ts';
import { goHome, openPage } from '../../base/navigation.ts';
import { isInRound } from '../../base/round.ts';
import { fmt } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCredit } from '../tables/credit.ts';
import { seatLeaver } from '../tables/leaving.ts';
import { confirm } from '../tables/question.ts';
import type { PokerNet, PokerState } from './net.ts';

const IN_TOURNEY =
  'Rămâi în turneu: cât lipsești, mâinile tale se pasează automat (plătești blindurile). Te poți întoarce oricând din lista meselor.';
const FOLDS =
  'Ești într-o mână. Dacă te ridici acum, renunți la ea (fold). Jetoanele rămase se întorc în cont.';

interface LeavingOptions {
  net: Pick<PokerNet, 'leave' | 'on'>;
  state(): PokerState | undefined;
  openList(): void;
}

/** Returns to the lobby; for players of the evening tournament, to the tournament's own lobby. */
function home(): void {
  const query = new URLSearchParams(location.search);
  if (!query.has('turneu')) return goHome();
  const embedded = query.get('embedded') === '1' ? '?embedded=1' : '';
  const lobby = new URL('../turneu/', location.href).href;
  const openLobby = () => openPage(`${lobby}index.html${embedded}`);
  // If the player came from that lobby, it isn't opened a second time, because its Back button would
  // then return to the table.
  if (document.referrer.startsWith(lobby)) goBack(openLobby);
  else openLobby();
}

/** Handles leaving a poker table. */
export function leaving({ net, state, openList }: LeavingOptions) {
  const me = () => state()?.seats[state()?.you ?? -1];
  const inTourney = () => state()?.tour !== undefined;
  const playing = () => {
    const player = me();
    return Boolean(player?.inHand && !player.folded && !state()?.result);
  };
  const seat = seatLeaver({
    on: net.on,
    // In a tournament, the player keeps the seat.
    leave: async lost => (inTourney() ? { ok: true } : net.leave(lost)),
    at() {
      const S = state();
      return S && { id: S.id, joined: S.you >= 0, round: S.handNo };
    },
    confirm() {
      if (inTourney())
        return confirm('ÎNAPOI ÎN MENIU?', IN_TOURNEY, ['RĂMÂN', 'ghost'], ['IES', 'gold']);
      const text = playing() ? FOLDS : 'Te ridici de la masă. Jetoanele se întorc în contul tău.';
      return confirm('TE RIDICI?', text, ['NU', 'ghost'], ['DA, MĂ RIDIC', 'danger']);
    },
    showTables: openList,
    home,
    later: 'Te ridici după mâna curentă',
  });

  const confirmList = () =>
    confirm('LA LISTA MESELOR?', IN_TOURNEY, ['RĂMÂN', 'ghost'], ['DA', 'gold']);
  need('btnLeave').addEventListener('click', async () => {
    const asks = playing();
    if (!inTourney()) void seat.standUp(undefined, asks ? await seat.confirm() : undefined);
    else if (!asks || (await confirmList())) void net.leave();
  });
  net.on('left', ({ id, chips, credit }) => {
    if (Number.isFinite(credit)) VeskProfile.takeCredit(credit);
    showCredit();
    toast(`Ai încasat ${fmt(chips)} în cont`);
    seat.seatIsFree(id);
  });

  return {
    standUp: seat.standUp,
    waysOut: {
      ...seat.waysOut,
      // A player without chips has nothing to lose, but agrees to give up the seat.
      mayLeave: async () => (me() && !isInRound() ? seat.shown() : seat.waysOut.mayLeave()),
    },
    plays: () => Boolean(me() && (inTourney() || playing())),
  };
}
