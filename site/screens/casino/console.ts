import { type BetMap, total } from '../../../logic/casino/bet-table.ts';
import { need } from '../../base/dom.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { CASINO_CHIPS } from '../cards/chips.ts';
import type { Placed } from './bets.ts';
import { chipRack } from './chip-rack.ts';
import type { BetNet } from './net.ts';
import { say, showRefusal } from './net.ts';
import { BetSlip } from './slip.ts';

/** What the table reports about the round and the player's bets. */
export interface BetView {
  id: string;
  minBet: number;
  maxBet: number;
  phase: string;
  you: boolean;
  betsOpen: boolean;
  /** Milliseconds until the current phase ends. */
  timeLeft: number;
  /** Milliseconds left for late bets, at tables that accept bets after the round has started. */
  closeLeft?: number;
  turnNo: number;
  myBets: BetMap;
  myLast: BetMap | null;
  myWon: number;
  myReady: boolean;
}

/**
 * The game's own betting board. It reports on which spot the player put a chip; the console decides
 * whether the bet is allowed.
 */
export interface Board {
  /** Draws the chips for these bets. */
  show(bets: BetMap): void;
  /** Highlights the numbers or fields that the new chips cover. */
  flash(keys: string[]): void;
  /**
   * Called when betting opens: moves the keyboard focus to the board, unless another control has
   * the focus.
   */
  focus(): void;
}

interface ConsoleOptions {
  net: Pick<BetNet<unknown, unknown>, 'bets' | 'spin'>;
  board: Board;
  /**
   * Returns the message for a player who wants to start the round while others are still betting.
   */
  waitingText(others: number): string;
  /** Called after every change that may enable or disable buttons. */
  onRefresh?(): void;
}

/** Returns the chip values that suit the table's limits, at most six. */
const chipsFor = (minBet: number, maxBet: number): number[] =>
  CASINO_CHIPS.map(([value]) => value)
    .filter(value => value <= maxBet && value * 200 >= minBet)
    .slice(0, 6);

/** Controls the chips and buttons with which the player bets. */
export function betConsole({ net, board, waitingText, onRefresh }: ConsoleOptions) {
  const prof = VeskProfile.get();
  const button = (id: string) => need<HTMLButtonElement>(id);
  let V: BetView | undefined;
  /** The player's total stake when betting closed. */
  let stake = 0;
  let asking = false;

  const slip = new BetSlip({
    send: net.bets,
    acceptedBets: () => V?.myBets ?? {},
    onRefused(error) {
      showRefusal({ error });
      refresh();
    },
    changed: refresh,
  });
  const rack = chipRack(refresh);
  const onTable = (): number => total(V?.myBets ?? {});
  const canAfford = (more: number): boolean => slip.total + more - onTable() <= prof.credit;
  const limitLeft = (): number => (V?.maxBet ?? 0) - slip.total;

  function refusal(): string | undefined {
    if (!V?.you) return 'Intră la masă ca să pariezi';
    return V.betsOpen ? undefined : 'Nu se mai pariază. Așteaptă runda următoare.';
  }

  function placeChips(chips: Placed[]): void {
    tableSound('chip');
    slip.add(chips);
    board.flash(chips.map(([key]) => key));
    if (slip.isBelowMinimum) say(`Pariul minim pe rundă este ${fmt(V?.minBet)}.`);
  }

  function refresh(): void {
    const open = refusal() === undefined;
    const sum = slip.total;
    // The chips of a finished round stay visible until the next round.
    if (V?.phase !== 'result') board.show(slip.map);
    rack.enable(open);
    const start = button('btnSpin');
    start.hidden = !V?.you;
    start.disabled =
      !open || V?.phase !== 'betting' || sum === 0 || slip.isBelowMinimum || V.myReady || asking;
    start.classList.toggle('waiting', V?.phase === 'betting' && V.myReady);
    button('bUndo').disabled = !open || !slip.canUndo;
    button('bClear').disabled = !open || sum === 0;
    button('bDouble').disabled = !open || sum === 0 || sum > limitLeft() || !canAfford(sum);
    button('bRepeat').disabled = !open || sum > 0 || !V?.myLast;
    setText(need('myTotalOf'), slip.isBelowMinimum ? `MINIM ${fmt(V?.minBet)}` : 'PARIUL TĂU');
    setText(need('myTotal'), fmt(V?.betsOpen ? sum : onTable() || stake));
    setText(need('myWin'), fmt(V?.myWon ?? 0));
    onRefresh?.();
  }

  /** Asks the table to start the round before the betting time ends. */
  async function start(): Promise<void> {
    if (asking || !V?.you || V.phase !== 'betting' || slip.total === 0) return;
    const { turnNo } = V;
    asking = true;
    refresh();
    tableSound('chip');
    // If the table refuses the player's latest bets, the round isn't started.
    const reply = (await slip.flush()) && (await net.spin(turnNo));
    asking = false;
    refresh();
    if (!reply) return;
    if (!reply.ok) showRefusal(reply);
    else if (reply.waiting > 0) say(waitingText(reply.waiting), 3000);
  }

  const click = (id: string, run: () => void) => button(id).addEventListener('click', run);
  click('btnSpin', start);
  click('bUndo', () => slip.undo());
  click('bClear', () => slip.clear());
  click('bDouble', () => {
    tableSound('chip');
    slip.double();
  });
  click('bRepeat', () => {
    tableSound('chip');
    slip.repeat(V?.myLast ?? {});
  });
  VeskProfile.on('profile', refresh);

  return {
    /**
     * Puts the selected chip on a spot, reduced to what the limit still allows. Returns false if
     * the player can't bet.
     */
    place(key: string): boolean {
      const chip = Math.min(rack.chosen, limitLeft());
      const no =
        refusal() ?? (chip > 0 ? undefined : `Pariul maxim pe rundă este ${fmt(V?.maxBet)}`);
      // While the bets are below the table's minimum, the credit must also cover the rest of that
      // minimum; otherwise the chip could never count.
      if (no || !canAfford(Math.max(chip, slip.minBet - slip.total))) {
        say(no ?? 'Credit insuficient');
        return false;
      }
      placeChips([[key, chip]]);
      return true;
    },
    /** Removes all chips from a spot. Returns whether any were removed. */
    takeBack(key: string): boolean {
      const may = !refusal() && slip.map[key] !== undefined;
      if (may) slip.remove(key);
      return may;
    },
    // Used by boards on which one bet places several chips at once.
    placeChips,
    refusal,
    canAfford,
    limitLeft,
    chip: (): number => rack.chosen,

    /** Applies the table's new state, but keeps changes that the table hasn't confirmed yet. */
    follow(view: BetView): void {
      const { id, phase, minBet, maxBet, betsOpen, timeLeft, closeLeft, turnNo, myBets } = view;
      if (id !== V?.id) {
        const chips = chipsFor(minBet, maxBet);
        const fitting = chips.find(chip => chip >= minBet) ?? chips[chips.length - 1];
        rack.setChips(chips, chips.includes(rack.chosen) ? rack.chosen : fitting);
      }
      const could = V !== undefined && refusal() === undefined;
      V = view;
      if (!could && refusal() === undefined) board.focus();
      slip.minBet = minBet;
      if (betsOpen) slip.sync(myBets, turnNo, phase === 'betting' ? timeLeft : closeLeft);
      else {
        if (slip.isBelowMinimum) say(`Pariul minim pe rundă este ${fmt(minBet)}.`);
        slip.replace(myBets);
      }
      if (!view.betsOpen && view.phase !== 'result') stake = onTable();
    },
    refresh,
    /** Prepares a new betting phase: removes the last round's chips. */
    open(): void {
      stake = 0;
      board.show({});
    },
    /** The player's total stake in the running round. */
    get stake() {
      return stake;
    },
  };
}

export type BetConsole = ReturnType<typeof betConsole>;
