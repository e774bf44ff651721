import { total } from '../../../logic/casino/bet-table.ts';
import { el, need } from '../../base/dom.ts';
import { inRound } from '../../base/round.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import type { BetConsole, BetView } from './console.ts';
import type { BetNet, Shown } from './net.ts';
import { type Person, peopleStrip, showWinners } from './people.ts';
import { type Phase, phaseBar } from './phase-bar.ts';
import { casinoRoom, type RoomOptions } from './room.ts';
import type { AnyLine, ListFace } from './table-list.ts';

/** What every table at which all bet on the same round shows of itself. */
interface RoundView extends BetView {
  name: string;
  round: number;
  timeLeft: number;
  betMs: number;
  players: Person[];
  winners: { name: string; won: number }[];
}

/** The same in the table list. */
interface BetLine extends AnyLine {
  minBet: number;
  maxBet: number;
  players: number;
}

/** How the game shows a round: wheel, cards or dice, and what came out of it. */
export interface RoundShow<View> {
  /** New bets open, or another table is shown: nothing of the last round stays. */
  clear(): void;
  /** Draws the view; its events only add sound and movement. */
  follow(view: View): void;
  /** What the bar says once bets have closed or soon will. */
  phase(view: View): Phase;
}

interface BetTableOptions<View extends RoundView, Line extends BetLine>
  extends Omit<RoomOptions<Shown<View>, Line>, 'show' | 'face'> {
  net: BetNet<View, Line>;
  face: Omit<ListFace<Line>, 'stakes' | 'facts'> & {
    /** What the table's last rounds brought; none before the first. */
    last(line: Line): Node[];
    /** Said in their place. */
    fresh: string;
  };
  bets: BetConsole;
  show: RoundShow<Shown<View>>;
}

const line = (text: string, look = ''): HTMLElement => el('p', { class: look }, text);
const crowd = (n: number): string => `${n} ${n === 1 ? 'jucător' : 'jucători'}`;

/** Starts the screen of a table at which all bet on the same round. */
export function betTable<View extends RoundView, Line extends BetLine>({
  bets,
  show,
  face,
  ...room
}: BetTableOptions<View, Line>): void {
  let V: Shown<View> | undefined;
  const bar = phaseBar();
  const people = peopleStrip();

  function draw(view: Shown<View>): void {
    const opened = view.phase === 'betting' && V?.phase !== 'betting';
    // A line that was lost may lead from one round into the midst of another.
    const cleared = opened || V?.id !== view.id || V.turnNo !== view.turnNo;
    V = view;
    bar(phase(view));
    const { minBet, maxBet, players, myBets } = view;
    inRound(total(myBets) > 0);
    const limits = `${fmt(minBet)} – ${fmt(maxBet)}`;
    setText(need('tLimits'), `Pariu pe rundă ${limits} · ${crowd(players.length)}`);
    if (cleared) {
      bets.open();
      show.clear();
      showWinners([]);
    }
    bets.follow(view);
    show.follow(view);
    if (view.you && view.ev.some(({ t }) => t === 'betting')) tableSound('turn');
    people(players, view.phase === 'result');
    bets.refresh();
  }

  function phase(view: Shown<View>): Phase {
    if (view.phase === 'idle') return { text: 'MASA AȘTEAPTĂ JUCĂTORI' };
    if (view.phase !== 'betting') return show.phase(view);
    const text = view.you ? 'PARIAZĂ' : 'RUNDA ÎNCEPE · INTRĂ LA MASĂ';
    return { text, left: view.timeLeft, of: view.betMs };
  }

  casinoRoom<Shown<View>, Line>({
    ...room,
    show: draw,
    face: {
      ...face,
      stakes: ({ minBet, maxBet }) => [`${fmt(minBet)} – ${fmt(maxBet)}`, 'PARIU PE RUNDĂ'],
      facts(table) {
        const last = face.last(table);
        return [
          line(`${crowd(table.players)} la masă`),
          last.length > 0 ? el('div', { class: 'last' }, ...last) : line(face.fresh, 'last'),
        ];
      },
    },
  });
}
