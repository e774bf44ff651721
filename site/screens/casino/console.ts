import { type BetMap, total } from '../../../logic/casino/bet-table.ts';
import { need } from '../../base/dom.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { CASINO_CHIPS } from '../cards/chips.ts';
import type { Placed } from './bets.ts';
import { chipRack } from './chip-rack.ts';
import type { BetNet } from './net.ts';
import { say, sayRefusal } from './net.ts';
import { BetSlip } from './slip.ts';

/** What the table tells of the round and of the player's part in it. */
export interface BetView {
  id: string;
  minBet: number;
  maxBet: number;
  phase: string;
  you: boolean;
  betsOpen: boolean;
  turnNo: number;
  myBets: BetMap;
  myLast: BetMap | null;
  myWon: number;
  myReady: boolean;
}

/** The game's own board; it says where a chip was put, the console whether it may lie there. */
export interface Board {
  /** Lays the chips as the map says. */
  show(bets: BetMap): void;
  /** Points out what new chips cover. */
  flash(keys: string[]): void;
  /** The player may bet: the keyboard is there, unless it is busy elsewhere. */
  enter(): void;
}

interface ConsoleOptions {
  net: Pick<BetNet<unknown, unknown>, 'bets' | 'spin'>;
  board: Board;
  /** Said to whoever wants the round to start while others still think. */
  waits(others: number): string;
  /** Called when anything changed that decides what may be pressed. */
  refreshed?(): void;
}

/** The chips that suit a table's limits, at most six. */
const chipsFor = (minBet: number, maxBet: number): number[] =>
  CASINO_CHIPS.map(([value]) => value)
    .filter(value => value <= maxBet && value * 200 >= minBet)
    .slice(0, 6);

/** Chips and buttons: all that a player does while bets are open. */
export function betConsole({ net, board, waits, refreshed }: ConsoleOptions) {
  const prof = VeskProfile.get();
  const button = (id: string) => need<HTMLButtonElement>(id);
  let V: BetView | undefined;
  /** What the player had on the table when its bets closed. */
  let stake = 0;
  let asking = false;

  const slip = new BetSlip({
    send: net.bets,
    taken: () => V?.myBets ?? {},
    refused(error) {
      sayRefusal({ error });
      refresh();
    },
    changed: refresh,
  });
  const rack = chipRack(refresh);
  const onTable = (): number => total(V?.myBets ?? {});
  const affords = (more: number): boolean => slip.total + more - onTable() <= prof.credit;
  const room = (): number => (V?.maxBet ?? 0) - slip.total;

  function refusal(): string | undefined {
    if (!V?.you) return 'Intră la masă ca să pariezi';
    return V.betsOpen ? undefined : 'Nu se mai pariază. Așteaptă runda următoare.';
  }

  function lay(chips: Placed[]): void {
    tableSound('chip');
    slip.add(chips);
    board.flash(chips.map(([key]) => key));
    if (slip.short) say(`Pariul minim pe rundă este ${fmt(V?.minBet)}.`);
  }

  function refresh(): void {
    const open = refusal() === undefined;
    const sum = slip.total;
    // The chips of a finished round stay until the next one.
    if (V?.phase !== 'result') board.show(slip.map);
    rack.enable(open);
    const start = button('btnSpin');
    start.hidden = !V?.you;
    start.disabled =
      !open || V?.phase !== 'betting' || sum === 0 || slip.short || V.myReady || asking;
    start.classList.toggle('waiting', V?.phase === 'betting' && V.myReady);
    button('bUndo').disabled = !open || !slip.canUndo;
    button('bClear').disabled = !open || sum === 0;
    button('bDouble').disabled = !open || sum === 0 || sum > room() || !affords(sum);
    button('bRepeat').disabled = !open || sum > 0 || !V?.myLast;
    setText(need('myTotalOf'), slip.short ? `MINIM ${fmt(V?.minBet)}` : 'PARIUL TĂU');
    setText(need('myTotal'), fmt(V?.betsOpen ? sum : onTable() || stake));
    setText(need('myWin'), fmt(V?.myWon ?? 0));
    refreshed?.();
  }

  /** Starts the round without waiting for the clock. */
  async function start(): Promise<void> {
    if (asking || !V?.you || V.phase !== 'betting' || slip.total === 0) return;
    const { turnNo } = V;
    asking = true;
    refresh();
    tableSound('chip');
    // Without the bets that the player wanted the round doesn't start.
    const reply = (await slip.flush()) && (await net.spin(turnNo));
    asking = false;
    refresh();
    if (!reply) return;
    if (!reply.ok) sayRefusal(reply);
    else if (reply.waiting > 0) say(waits(reply.waiting), 3000);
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
    /** Puts the chosen chip on a spot, as much of it as the limit allows. */
    place(key: string): boolean {
      const chip = Math.min(rack.chosen, room());
      const no =
        refusal() ?? (chip > 0 ? undefined : `Pariul maxim pe rundă este ${fmt(V?.maxBet)}`);
      // Chips that can never make up the least bet are no help.
      if (no || !affords(Math.max(chip, slip.least - slip.total))) {
        say(no ?? 'Credit insuficient');
        return false;
      }
      lay([[key, chip]]);
      return true;
    },
    /** Takes all chips off a spot; answers whether there were any. */
    takeBack(key: string): boolean {
      const may = !refusal() && slip.map[key] !== undefined;
      if (may) slip.remove(key);
      return may;
    },
    // For bets of several chips at once.
    lay,
    refusal,
    affords,
    room,
    chip: (): number => rack.chosen,

    /** Takes over the table's view; a change of ours that it has not answered yet stays. */
    follow(view: BetView): void {
      const { id, minBet, maxBet, betsOpen, turnNo, myBets } = view;
      if (id !== V?.id) {
        const chips = chipsFor(minBet, maxBet);
        const fitting = chips.find(chip => chip >= minBet) ?? chips[chips.length - 1];
        rack.offer(chips, chips.includes(rack.chosen) ? rack.chosen : fitting);
      }
      const could = V !== undefined && refusal() === undefined;
      V = view;
      if (!could && refusal() === undefined) board.enter();
      slip.least = minBet;
      if (betsOpen) slip.sync(myBets, turnNo);
      else {
        if (slip.short) say(`Pariul minim pe rundă este ${fmt(minBet)}.`);
        slip.put(myBets);
      }
      if (!view.betsOpen && view.phase !== 'result') stake = onTable();
    },
    refresh,
    /** A new betting time: nothing of the last round stays. */
    open(): void {
      stake = 0;
      board.show({});
    },
    /** What the player has staked in the running round. */
    get stake() {
      return stake;
    },
  };
}

export type BetConsole = ReturnType<typeof betConsole>;
