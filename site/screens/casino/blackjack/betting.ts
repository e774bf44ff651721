import { el, need } from '../../../base/dom.ts';
import { followAction, REACTION_MS } from '../../../base/noticed.ts';
import { rovingFocus } from '../../../base/roving-focus.ts';
import { scope } from '../../../base/scope.ts';
import { tableSound } from '../../../base/sound.ts';
import { middle } from '../../../base/stage.ts';
import { fmt, setText } from '../../../base/text.ts';
import { VeskProfile } from '../../../player/profile.ts';
import { BLACKJACK_CHIPS } from '../../cards/chips.ts';
import type { Point } from '../../cards/flight.ts';
import { pileStyle, shortAmount } from '../chips.ts';
import { say, showRefusal } from '../net.ts';
import { sendTimer } from '../send-timer.ts';
import type { BlackjackNet, View } from './net.ts';

const PAUSE_MS = 350;

interface Options {
  net: Pick<BlackjackNet, 'bet' | 'ready'>;
  /** Called when the bet shown at the player's seat has changed. */
  changed(): void;
  /** Animates a chip from the rack to the player's seat. */
  throwChip(value: number, from: Point): void;
}

/** Returns the chip values that suit the table's limits, at most six. */
function chipsFor({ minBet, maxBet }: View): number[] {
  const chips = BLACKJACK_CHIPS.map(([value]) => value).filter(value => value <= maxBet);
  const suitable = chips.filter(value => value * 2 >= minBet).slice(0, 6);
  // For some limits, such as 250 to 450, no chip value is suitable.
  return suitable.length > 0 ? suitable : chips.slice(-3);
}

/** Controls the chips and buttons with which the player bets on the next round. */
export function betBar({ net, changed, throwChip }: Options) {
  const prof = VeskProfile.get();
  const button = (id: string) => need<HTMLButtonElement>(id);
  const bar = need('betBar');
  const rack = need('rack');
  const enterAt = rovingFocus(rack);
  const chips = new Map<number, HTMLButtonElement>();
  let V: View | undefined;
  /** The total bet that the player has chosen, until the table has confirmed it. */
  let pending: { amount: number } | undefined;
  const timer = sendTimer(PAUSE_MS, () => void send());
  const repeating = followAction();

  const seat = () => V?.seats[V.you] ?? undefined;
  const bet = (): number => pending?.amount ?? seat()?.bet ?? 0;
  const canAfford = (next: number): boolean => next - (seat()?.bet ?? 0) <= prof.credit;
  const allowed = (next: number): boolean => next <= (V?.maxBet ?? 0) && canAfford(next);

  function choose(next: number): void {
    pending = { amount: Math.max(0, Math.min(next, V?.maxBet ?? 0)) };
    timer.restart();
    changed();
    refresh();
  }

  /**
   * Sends the total bet to the table. Returns false if the table refuses it, or if the bet or the
   * round has changed meanwhile.
   */
  async function send(): Promise<boolean> {
    timer.stop();
    const sent = pending;
    if (!sent) return true;
    const turn = V?.turnNo;
    const reply = await net.bet(sent.amount, turn);
    // A late reply may belong to an earlier round; it must not change the bet of the new one.
    const isCurrent = turn === V?.turnNo;
    // Each request contains the total bet, so only the reply to the latest request counts.
    const isReplaced = isCurrent && pending !== undefined && pending !== sent;
    if (!reply.ok && !isReplaced) showRefusal(reply);
    if (!isCurrent) return false;
    const mine = seat();
    if (reply.ok && mine) mine.bet = reply.bet; // the table's next state will contain the same bet
    if (!isReplaced) pending = undefined;
    changed();
    refresh();
    return reply.ok && !isReplaced;
  }

  function add(value: number, chip: HTMLElement): void {
    const next = Math.min(V?.maxBet ?? 0, bet() + value);
    if (!canAfford(next)) return say('Credit insuficient');
    tableSound('chip');
    throwChip(value, middle(chip));
    choose(next);
  }

  function buildRack(view: View): void {
    chips.clear();
    for (const value of chipsFor(view)) {
      const chip: HTMLButtonElement = el(
        'button',
        {
          type: 'button',
          class: 'pile',
          'aria-label': `Pune ${value}`,
          style: pileStyle(BLACKJACK_CHIPS, value),
          onclick: () => add(value, chip),
        },
        el('span', {}, shortAmount(value)),
      );
      chips.set(value, chip);
    }
    rack.replaceChildren(...chips.values());
  }

  function refresh(): void {
    if (!V) return;
    const now = bet();
    const { minBet } = V;
    const last = seat()?.lastBet ?? 0;
    const ready = (seat()?.ready ?? false) && pending === undefined;
    for (const [value, chip] of chips) chip.disabled = !allowed(now + value);
    setText(need('myBet'), fmt(now));
    button('bClear').disabled = now === 0;
    const repeat = button('bRepeat');
    const canRepeat = now === 0 && last > 0;
    // After a reconnection, REPETĂ may appear although the bar was already open.
    if (canRepeat && (repeat.hidden || bar.hidden)) repeating.pause(REACTION_MS);
    repeat.hidden = !canRepeat;
    button('bDouble').hidden = now === 0;
    button('bDouble').disabled = !allowed(2 * now);
    const deal = button('bDeal');
    deal.disabled = now < minBet || ready;
    deal.classList.toggle('done', ready);
    const poor = now + prof.credit < minBet;
    const belowMinimum = now < minBet && (now > 0 || poor);
    setText(deal, ready ? 'GATA ✓' : belowMinimum ? `MIN ${minBet}` : 'GATA');

    const opens = bar.hidden && V.you >= 0 && V.phase === 'betting';
    bar.hidden = V.you < 0 || V.phase !== 'betting';
    if (!opens) return;
    enterAt([...chips.values()][0]);
    // Deferred, so that the message about missing credit appears after the welcome message.
    if (poor) setTimeout(() => scope.VeskHud?.noCredit());
  }

  // Disabled chips receive no clicks, so the rack handles the click and explains why the chip can't
  // be used.
  rack.addEventListener('click', ({ target, offsetX }) => {
    if (target !== rack) return;
    const pressed = [...chips].find(
      ([, { offsetLeft, offsetWidth }]) => offsetX < offsetLeft + offsetWidth,
    );
    if (pressed && !canAfford(bet() + pressed[0])) say('Credit insuficient');
  });
  const click = (id: string, run: (event: MouseEvent) => void) =>
    button(id).addEventListener('click', run);
  click('bClear', () => choose(0));
  click('bRepeat', ({ timeStamp }) => {
    // REPETĂ (repeat) appears by itself where HIT or STAND was, and stakes the whole last bet.
    if (repeating.isNoticed(timeStamp)) choose(seat()?.lastBet ?? 0);
  });
  click('bDouble', () => choose(2 * bet()));
  click('bDeal', async () => {
    if (await send()) net.ready(V?.turnNo);
  });
  VeskProfile.on('profile', refresh);

  return {
    chosenBet: () => pending?.amount,
    /** Applies the table's new state. Call it before the seats are drawn. */
    follow(view: View): void {
      if (view.id !== V?.id) buildRack(view);
      // After a reconnection, the table may already be in the next round.
      if (view.phase !== 'betting' || view.turnNo !== V?.turnNo) {
        // Sends the pending bet although it is too late: the table's refusal then informs the
        // player.
        if (timer.isRunning) void send();
        pending = undefined;
      }
      V = view;
      // Before the first bet, no time limit is running.
      timer.closesIn(view.timeLeft || Number.POSITIVE_INFINITY);
      refresh();
    },
  };
}
