/*
 * Connects the bet slip with the board, the chip rack, the announced bets and the buttons. Presses
 * change the slip, which sends its bets through `net`; the table's answer comes back as a view
 * through `follow`. `refresh` derives the state of the controls from the latest view and the slip,
 * so it has to run after either has changed. Between rounds, `open` clears what the last one left.
 */
import { total } from '../../../logic/casino/table.ts';
import { VeskProfile } from '../../account/profile.ts';
import { need } from '../../base/dom.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { chipRack } from '../../casino/rack.ts';
import { BetSlip } from '../../casino/slip.ts';
import { bettingBoard } from './board.ts';
import { announcedBets } from './calls.ts';
import type { Net, View } from './tables.ts';

const TOAST_MS = 2200;

/** Chips, board and buttons: all that a player does while bets are open. */
export function betting(net: Pick<Net, 'bets' | 'spin'>) {
  const prof = VeskProfile.get();
  const button = (id: string) => need<HTMLButtonElement>(id);
  // Undefined until the first `follow`, so all readers must cope with a missing view.
  let V: View | undefined;
  /** What the player had on the table when its bets closed. */
  let stake = 0;
  // True from a press on spin until the reply, which blocks a second request meanwhile.
  let asking = false;

  const slip = new BetSlip({
    send: bets => net.bets(bets),
    refused(error) {
      toast(error || 'Eroare', TOAST_MS);
      // Falls back to the bets of the latest view, dropping the refused change.
      slip.put(V?.myBets ?? {});
      refresh();
    },
    changed: refresh,
  });
  const onTable = (): number => total(V?.myBets ?? {});
  // Counts only what goes beyond the chips already on the table: with 30 there, 50 in the slip and
  // 10 more, the credit must cover 30.
  const affords = (more: number): boolean => slip.total + more - onTable() <= prof.credit;
  const refusal = (): string | undefined => {
    if (!V?.you) return 'Intră la masă ca să pariezi';
    return V.betsOpen ? undefined : 'Nu se mai pariază. Așteaptă runda următoare.';
  };

  const board = bettingBoard({
    place(key) {
      const no = refusal();
      if (no || !V) return toast(no ?? '', TOAST_MS);
      // Cuts the chip down to what the limit leaves: with a maximum of 100 and 80 in the slip, a
      // chip of 50 places 20.
      const chip = Math.min(rack.chosen, V.maxBet - slip.total);
      if (chip <= 0) return toast(`Pariul maxim pe rundă este ${fmt(V.maxBet)}`, TOAST_MS);
      if (!affords(chip)) return toast('Credit insuficient', TOAST_MS);
      add([[key, chip]]);
    },
    takeBack(key) {
      if (V?.you && V.betsOpen && slip.map[key]) slip.remove(key);
    },
  });
  const rack = chipRack(refresh);
  const calls = announcedBets({
    refusal,
    chip: () => rack.chosen,
    maxBet: () => V?.maxBet ?? 0,
    total: () => slip.total,
    affords,
    place: add,
    light: board.light,
  });

  function add(bets: [key: string, amount: number][]): void {
    tableSound('chip');
    slip.add(bets);
    board.flash(bets.map(([key]) => key));
  }

  function refresh(): void {
    const open = V?.you === true && V.betsOpen;
    const sum = slip.total;
    // The chips of a finished round stay until the next one.
    if (V?.phase !== 'result') board.show(slip.map);
    rack.enable(open);
    calls.refresh();
    const spin = button('btnSpin');
    spin.hidden = !V?.you;
    spin.disabled = !open || V?.phase !== 'betting' || sum === 0 || V.myReady || asking;
    spin.classList.toggle('waiting', V?.phase === 'betting' && V.myReady);
    button('bUndo').disabled = !open || !slip.canUndo;
    button('bClear').disabled = !open || sum === 0;
    // Doubling must fit the limit as a whole, but the credit only has to cover the part not yet on
    // the table: 40 there and 40 in the slip need 40 more.
    button('bDouble').disabled =
      !open || sum === 0 || 2 * sum > (V?.maxBet ?? 0) || 2 * sum - onTable() > prof.credit;
    button('bRepeat').disabled = !open || sum > 0 || !V?.myLast;
    // Once bets are closed, the remembered stake stands in when the view holds no bets.
    setText(need('myTotal'), fmt(V?.betsOpen ? sum : onTable() || stake));
    setText(need('myWin'), fmt(V?.myWon ?? 0));
  }

  /** Starts the wheel without waiting for the clock. */
  async function spin(): Promise<void> {
    if (asking || !V?.you || V.phase !== 'betting' || slip.total === 0) return;
    asking = true;
    refresh();
    tableSound('chip');
    // The slip is flushed first, so that the spin request doesn't overtake its bets.
    await slip.flush();
    const reply = await net.spin();
    asking = false;
    refresh();
    if (!reply.ok) toast(reply.error || 'Eroare', TOAST_MS);
    else if (reply.waiting === 1) toast('Roata pornește când apasă SPIN și celălalt jucător', 3000);
    else if (reply.waiting > 1)
      toast(`Roata pornește când apasă SPIN și ceilalți ${reply.waiting} jucători`, 3000);
  }

  const click = (id: string, run: () => void) => button(id).addEventListener('click', run);
  click('btnSpin', spin);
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

  return {
    refresh,
    /** Takes over the table's view; a change of ours that it has not answered yet stays. */
    follow(view: View): void {
      // Must run before `V` is replaced, because it compares the old table with the new one; the
      // rack is rebuilt only for another table.
      if (view.id !== V?.id) rack.build(view.minBet, view.maxBet);
      V = view;
      if (view.betsOpen) slip.sync(view.myBets);
      else slip.put(view.myBets);
      // `onTable` reads `V`, so this has to follow the assignment above.
      if (view.phase === 'spinning' && !view.betsOpen) stake = onTable();
    },
    /** A new betting time: nothing of the last round stays. */
    open(): void {
      slip.put({});
      stake = 0;
      board.win();
      board.show({});
    },
    // A getter, so that callers see the current stake and not the 0 from setup.
    get stake() {
      return stake;
    },
    sweep: board.sweep,
    win: board.win,
  };
}
