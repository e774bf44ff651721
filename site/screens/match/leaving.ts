import type { Shown } from '../../../logic/portal/account.ts';
import { VeskCatalog } from '../../../logic/portal/catalog.ts';
import { el, need } from '../../base/dom.ts';
import { goHome } from '../../base/leave.ts';
import { isInRound } from '../../base/round.ts';
import { toast } from '../../base/toast.ts';
import { ask, type Choice, closeQuestion } from '../tables/question.ts';
import { standingUp } from '../tables/stand-up.ts';
import type { AnyState, MatchNet } from './types.ts';

interface LeavingOptions {
  game: string;
  net: MatchNet;
  state(): AnyState | null;
  showTables(): void;
}

/** Everything that ends with an empty seat. */
export function leaving({ game, net, state, showTables }: LeavingOptions) {
  const playing = () => state()?.phase === 'playing';
  const seated = () => (state()?.me ?? -1) >= 0;
  const seat = standingUp({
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
    patienceMs: 4000,
  });
  /** Nothing is staked at a tournament's table. */
  const free = () => state()?.stake === 0;

  const atTourney = () => String(state()?.id).startsWith('turneu-');
  const lobby = `turneu_${game}`;
  const hasTourney = VeskCatalog.GAMES.some(({ id }) => id === lobby);
  /** The tournament's lobby tells what comes next. */
  const toTourney = () => {
    const ended = state()?.id;
    toast('Masa de turneu s-a încheiat. Te ducem în lobby-ul turneului…', 2500);
    setTimeout(() => {
      // After a lost line the next round's table may already be here.
      if (state()?.id === ended) location.href = `../${lobby}/index.html`;
    }, 1800);
  };

  net.on('left', ({ id, tourney, through }) => {
    if (!tourney || !hasTourney) seat.goOn(id);
    else if (playing() && seated() && !free()) {
      // Whoever chose to finish this match stays in it. The others may have given up meanwhile.
      if (!through) toast('Masa ta de turneu nu te-a mai așteptat.', 4000);
    } else toTourney();
  });

  const loss = el('span');
  /** One question, wherever the player wants to go. */
  const question = (go: (lost?: Shown) => void, stay?: () => void): void => {
    const lost = seat.shown();
    loss.textContent = free()
      ? 'Dacă pleci acum, pierzi partida.'
      : 'Dacă pleci acum, pierzi miza pusă la această partidă.';
    const choices: Choice[] = [
      ['RĂMÂN', 'gold', stay],
      ['PLEC', 'danger', () => go(lost)],
    ];
    ask('PĂRĂSEȘTI PARTIDA?', loss, choices, stay);
  };

  need('btnLeave').addEventListener('click', () => {
    if (isInRound()) question(lost => void seat.standUp(undefined, lost));
    else void seat.standUp();
  });
  need('btnHome').addEventListener('click', () => {
    if (seated()) seat.goHome();
    else goHome();
  });

  const agreement = () =>
    new Promise<Shown | false | undefined>(decide => question(decide, () => decide(false)));
  /**
   * Resolves when the seat is given up, or soon after if the table never says so; with true where
   * the player has to be asked first, because a match has begun.
   */
  const leaveTable = (lost?: Shown) =>
    new Promise<boolean>(done => {
      if (!seated()) return done(false);
      if (isInRound() && !lost) return done(true);
      void seat.tryLeave(() => done(false), lost).then(begun => begun && done(true));
      setTimeout(done, 3000, false);
    });

  return {
    /** The running match, if it may be lost for something else; no answer where none runs. */
    async mayLeave(): Promise<Shown | false | undefined> {
      if (!seated() || !isInRound()) return undefined;
      const agreed = await agreement();
      // It may have ended under the question.
      return isInRound() ? agreed : undefined;
    },
    /** Gives up the seat to go elsewhere; false for whoever would rather play on. */
    async leave(lost?: Shown): Promise<boolean> {
      for (let agreed: Shown | false | undefined = lost; await leaveTable(agreed); ) {
        agreed = await agreement();
        if (!agreed) return false;
      }
      return true;
    },
    /** Nothing is lost any more by going: the question would hide the result. */
    matchEnded(): void {
      if (loss.isConnected && !need('modal').hidden) closeQuestion();
    },
    atTourney,
    toTourney,
    standUp: seat.standUp,
    leaveTable,
  };
}
