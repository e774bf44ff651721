import type { BetOptions } from '../../../logic/poker/records.ts';
import { isTyping, need } from '../../base/dom.ts';
import { restartAnimation, vibrate } from '../../base/motion.ts';
import { followAction, forwardPress, REACTION_MS, repeatedPress } from '../../base/noticed.ts';
import { tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { advanceActions } from './advance-actions.ts';
import { type Preset, preset, roundBet, setRange, showShare } from './betting.ts';
import type { PokerNet, PokerState } from './net.ts';

const ADVANCE_ACTION_MS = 250;

interface ControlOptions {
  act: PokerNet['act'];
  /** The cards that the player has picked for exchange. */
  hand: { picked(): number[]; putBack(): void };
}

/** The buttons and keys with which the player acts during a turn. */
export function turnControls({ act, hand }: ControlOptions) {
  const [bar, panel, hint] = ['actions', 'raisePanel', 'drawHint'].map(id => need(id));
  const [fold, call, raise] = ['aFold', 'aCall', 'aRaise'].map(id => need<HTMLButtonElement>(id));
  const range = need<HTMLInputElement>('raiseRange');
  const advance = advanceActions();
  let S: PokerState | undefined;
  let announced = false;
  /** The total bet that the player is about to raise to. */
  let to = 0;
  const isRaiseRepeated = repeatedPress();
  const isCallRepeated = repeatedPress();
  const opening = followAction();

  const opts = (): BetOptions | undefined =>
    S?.opts && !('draw' in S.opts) && S.toAct === S.you ? S.opts : undefined;

  const write = (button: HTMLElement, label: string, amount?: number | string): void => {
    setText(button.querySelector('b'), label);
    const small = button.querySelector('small')!;
    small.hidden = amount === undefined;
    setText(small, typeof amount === 'number' ? fmt(amount) : (amount ?? ''));
  };

  const closePanel = (): void => {
    panel.hidden = true;
  };

  const showRaise = (): void => {
    const now = opts();
    if (!now) return;
    const { minTo, maxTo, currentBet } = now;
    range.value = String(to);
    showShare(range, to, minTo, maxTo);
    range.setAttribute('aria-valuetext', fmt(to));
    const chosen = !panel.hidden || minTo >= maxTo;
    write(raise, to >= maxTo ? 'ALL-IN' : currentBet === 0 ? 'BET' : 'RAISE', chosen ? to : minTo);
  };

  const setTo = (amount: number): void => {
    const now = opts();
    if (!S || !now) return;
    to = amount >= now.maxTo ? now.maxTo : roundBet(amount, S.sb, now);
    showRaise();
  };

  const open = (): void => {
    if (bar.hidden) {
      bar.hidden = false;
      opening.pause(REACTION_MS);
      restartAnimation(bar, 'rise');
    }
    if (announced) return;
    announced = true;
    // The last pressed button lost the keyboard focus when the bar was hidden. The bar as a whole
    // gets the focus now, not a button, so that an early press on Enter doesn't fold.
    if (document.activeElement === document.body) bar.focus({ preventScroll: true });
    tableSound('turn');
    vibrate(60);
  };

  const close = (): void => {
    bar.hidden = true;
    hint.hidden = true;
    closePanel();
    announced = false;
  };

  const send = (action: string, amount?: number | number[]): void => {
    close();
    act(action, amount, S?.turnNo);
  };

  const showBetting = (now: BetOptions, next: PokerState): void => {
    const { canCheck, canRaise, toCall, minTo, maxTo } = now;
    const chips = next.seats[next.you]?.chips ?? 0;
    fold.hidden = false;
    if (canCheck) write(call, 'CHECK');
    else write(call, toCall >= chips ? 'ALL-IN' : 'CALL', toCall);
    raise.hidden = !canRaise;
    if (!canRaise) closePanel();
    setRange(range, minTo, maxTo, Math.max(1, Math.floor(next.sb)));
    if (panel.hidden) to = minTo;
    setTo(to);
  };

  const showExchange = (): void => {
    const count = hand.picked().length;
    closePanel();
    fold.hidden = true;
    raise.hidden = true;
    hint.hidden = false;
    if (count === 0) write(call, 'SERVIT', 'PĂSTREZ TOT');
    else write(call, `SCHIMBĂ ${count}`, count === 1 ? 'CARTE' : 'CĂRȚI');
  };

  const pressCall = ({ timeStamp }: Event): void => {
    const isRepeated = isCallRepeated(timeStamp);
    const now = opts();
    // If CALL ends the betting round, the player's next turn may begin at once. CHECK costs nothing
    // there, so it counts as soon as the player can have noticed the turn.
    if (now?.canCheck) return send('check');
    // The second press of a double click must neither pay another bet nor keep all cards.
    if (isRepeated) return;
    if (now) return send('call');
    const positions = [...hand.picked()];
    hand.putBack();
    send('draw', positions);
  };

  const pressRaise = ({ timeStamp }: Event): void => {
    const now = opts();
    // The first press opens the raise panel, and another one confirms the amount. A double click
    // must only open it.
    if (isRaiseRepeated(timeStamp) || !now) return;
    if (panel.hidden && now.minTo < now.maxTo) {
      panel.hidden = false;
      showRaise();
    } else if (to >= now.maxTo) send('allin', to);
    else send('raise', to);
  };

  // A press before the player can have noticed the buttons was meant for something else.
  bar.addEventListener(
    'click',
    event => {
      if (!opening.isNoticed(event.timeStamp)) event.stopPropagation();
    },
    { capture: true },
  );
  fold.addEventListener('click', () => send('fold'));
  call.addEventListener('click', pressCall);
  raise.addEventListener('click', pressRaise);
  range.addEventListener('input', () => {
    const now = opts();
    if (now) to = Math.min(now.maxTo, Number(range.value));
    showRaise();
  });
  const step = (times: number) => () => setTo(to + times * (S?.bb ?? 0));
  need('rMinus').addEventListener('click', step(-1));
  need('rPlus').addEventListener('click', step(1));
  for (const button of panel.querySelectorAll<HTMLElement>('[data-bet]')) {
    button.addEventListener('click', () => {
      const now = opts();
      if (S && now) setTo(preset(button.dataset.bet as Preset, now, S));
    });
  }

  /**
   * Whether the player has moved the focus with the Tab key since the last click. `:focus-visible`
   * doesn't show this: any key press makes it match a button that was clicked with the mouse.
   */
  let hasTabbed = false;
  addEventListener(
    'pointerdown',
    () => {
      hasTabbed = false;
    },
    { capture: true },
  );
  addEventListener(
    'keydown',
    ({ key }) => {
      hasTabbed ||= key === 'Tab';
    },
    { capture: true },
  );

  const KEYS: Record<string, HTMLButtonElement> = { f: fold, c: call, ' ': call, r: raise };
  addEventListener('keydown', event => {
    if (bar.hidden || (isTyping() && document.activeElement !== range)) return;
    if (event.repeat || event.ctrlKey || event.metaKey || event.altKey) return;
    if (event.key === 'Escape') return closePanel();
    const button = KEYS[event.key.toLowerCase()];
    // Keys do nothing while a window covers the buttons (`inert`).
    if (!button || button.hidden || bar.closest('[inert]')) return;
    const focused = document.activeElement;
    if (event.key === ' ' && focused instanceof HTMLElement && focused.matches('button')) {
      // A player who has moved the focus with the Tab key wants to press the focused button.
      if (hasTabbed) return;
      focused.blur();
    }
    event.preventDefault();
    forwardPress(event, button);
  });

  return {
    /** Shows the actions that the player can take now. */
    show(next: PokerState): void {
      // After a disconnection, the next state may already show another turn of the player. A raise
      // prepared for the earlier turn is discarded.
      if (next.turnNo !== S?.turnNo) {
        if (!panel.hidden) advance.panelClosed();
        close();
      }
      S = next;
      advance.show(next);
      const mine = next.opts !== null && next.toAct === next.you;
      if (!mine || !next.opts) return close();
      if ('draw' in next.opts) {
        showExchange();
        return open();
      }
      hint.hidden = true;
      const decided = advance.take(next.opts);
      if (decided) {
        close();
        setTimeout(() => act(decided, undefined, next.turnNo), ADVANCE_ACTION_MS);
        return;
      }
      showBetting(next.opts, next);
      open();
    },
  };
}
