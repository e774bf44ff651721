import { total } from '../../../logic/casino/bet-table.ts';
import { el, need } from '../../base/dom.ts';
import { setInRound } from '../../base/round.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import type { BetConsole, BetView } from './console.ts';
import type { BetNet, WithEvents } from './net.ts';
import { type Phase, phaseBar } from './phase-bar.ts';
import { type Person, peopleStrip, showWinners } from './players.ts';
import type { AnyRow, ListContent } from './table-list.ts';
import { casinoTablePage, type TablePageOptions } from './table-page.ts';

/**
 * State that the server sends for any table whose players all bet on the same round, such as
 * roulette.
 */
interface RoundView extends BetView {
  name: string;
  round: number;
  betMs: number;
  players: Person[];
  winners: { name: string; won: number }[];
}

/** Entry of a betting table, such as roulette, in the table list. */
interface BetRow extends AnyRow {
  minBet: number;
  maxBet: number;
  players: number;
}

/** Draws the round of a particular game: the wheel, cards or dice, and the result. */
export interface RoundDisplay<View> {
  /**
   * Removes everything that belongs to the last round, because new bets open or another table is
   * shown.
   */
  clear(): void;
  /** Draws the table's state; its events only add sounds and animations. */
  follow(view: View): void;
  /** Returns the status bar's text for the phases after betting. */
  phase(view: View): Phase;
}

interface BetTableOptions<View extends RoundView, Row extends BetRow>
  extends Omit<TablePageOptions<WithEvents<View>, Row>, 'show' | 'face'> {
  net: BetNet<View, Row>;
  face: Omit<ListContent<Row>, 'stakes' | 'details'> & {
    /** Draws the latest results of the table; returns an empty list before the first round. */
    lastResults(row: Row): Node[];
    /** Text shown before the first round, in place of the latest results. */
    noResultsText: string;
  };
  bets: BetConsole;
  show: RoundDisplay<WithEvents<View>>;
}

const line = (text: string, look = ''): HTMLElement => el('p', { class: look }, text);
const playersText = (n: number): string => `${n} ${n === 1 ? 'jucător' : 'jucători'}`;

/** Starts the screen of a table at which all players bet on the same round. */
export function betTable<View extends RoundView, Row extends BetRow>({
  bets,
  show,
  face,
  ...options
}: BetTableOptions<View, Row>): void {
  let V: WithEvents<View> | undefined;
  const bar = phaseBar();
  const people = peopleStrip();

  function draw(view: WithEvents<View>): void {
    const opened = view.phase === 'betting' && V?.phase !== 'betting';
    // After a reconnection, the new state may belong to the middle of another round.
    const cleared = opened || V?.id !== view.id || V.turnNo !== view.turnNo;
    V = view;
    bar(phase(view));
    const { minBet, maxBet, players, myBets } = view;
    setInRound(total(myBets) > 0);
    const limits = `${fmt(minBet)} – ${fmt(maxBet)}`;
    setText(need('tLimits'), `Pariu pe rundă ${limits} · ${playersText(players.length)}`);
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

  function phase(view: WithEvents<View>): Phase {
    if (view.phase === 'idle') return { text: 'MASA AȘTEAPTĂ JUCĂTORI' };
    if (view.phase !== 'betting') return show.phase(view);
    const text = view.you ? 'PARIAZĂ' : 'RUNDA ÎNCEPE · INTRĂ LA MASĂ';
    return { text, leftMs: view.timeLeft, totalMs: view.betMs };
  }

  casinoTablePage<WithEvents<View>, Row>({
    ...options,
    show: draw,
    face: {
      ...face,
      stakes: ({ minBet, maxBet }) => [`${fmt(minBet)} – ${fmt(maxBet)}`, 'PARIU PE RUNDĂ'],
      details(table) {
        const last = face.lastResults(table);
        return [
          line(`${playersText(table.players)} la masă`),
          last.length > 0
            ? el('div', { class: 'last' }, ...last)
            : line(face.noResultsText, 'last'),
        ];
      },
    },
  });
}
