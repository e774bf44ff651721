import { patch } from '../../../../logic/base/patch.ts';
import type { GambleReply } from '../../../../logic/house/video-poker.ts';
import { byId, need } from '../../../base/dom.ts';
import { wait } from '../../../base/motion.ts';
import { scope } from '../../../base/scope.ts';
import type { Machine, Words } from './machine.ts';
import { sound } from './sounds.ts';

// Red-or-black gamble for a whole win. Every right guess climbs one step of a ladder, and the top
// step is paid at once. Each page draws the ladder and the cards itself.

/** Time for a guessed card to turn over and for the player to see it. */
const CARD_SEEN_MS = 700;

export interface Ladder {
  win: number;
  /** The stake at the bottom of the ladder. */
  base: number;
  step: number;
  maxSteps: number;
  /** The last cards, newest first. */
  history: number[];
  lost: boolean;
}

export interface GamblePanel {
  /** Draws the amounts and steps; returns the elements of the steps, from top to bottom. */
  draw(ladder: Ladder): HTMLElement[];
  /** Starts a new gamble with a face-down card. */
  begin(): void;
  /** Turns the guessed card face up. */
  turn(card: number, ok: boolean): void;
  /** Prepares the next guess after a right one. */
  next?(): Promise<void>;
  /** Called after half of the win has been paid out. */
  halved?(): void;
}

export function createGamble(machine: Machine, panel: GamblePanel, words: Words) {
  const { S, house } = machine;
  const layer = need('gamble');
  const button = (...ids: string[]) =>
    ids.map(id => byId<HTMLButtonElement>(id)).find(each => each !== null);
  const guesses = [button('gRed', 'btnRed'), button('gBlack', 'btnBlack')];
  const half = button('gHalf', 'btnHalf2');
  const ladder: Ladder = { win: 0, base: 0, step: 0, maxSteps: 5, history: [], lost: false };

  /** The element around the buttons for red and black. */
  const choice = guesses[0]?.parentElement;
  if (choice) choice.tabIndex = -1;

  const draw = () => panel.draw(patch(ladder, { win: S.win }));

  function show(open: boolean): void {
    layer.hidden = !open;
    need('stage').classList.toggle('gambling', open);
  }

  /** Calculates the stake at the bottom of the ladder from the win on the current step. */
  function updateBase(): void {
    ladder.base = S.win / 2 ** ladder.step;
    if (!layer.hidden) draw();
  }

  function open(): void {
    if (S.phase !== 'win' || house.busy || !layer.hidden) return;
    ladder.lost = false;
    // The message about the win would cover the gamble's buttons.
    need('toast').hidden = true;
    show(true);
    panel.begin();
    updateBase();
    if (words.gamble) machine.say(words.gamble);
    const hadFocus = document.activeElement !== document.body;
    machine.refresh();
    // The DUBLAJ button is hidden now. The group of guess buttons gets the keyboard focus, not one
    // of the buttons, so that a second press on Enter doesn't guess.
    if (hadFocus) choice?.focus({ preventScroll: true });
  }

  const guess = (red: boolean): void => {
    if (layer.hidden || S.phase !== 'win') return;
    void house.act(async calls => {
      layer.classList.remove('won', 'lost');
      sound('rb');
      const reply: GambleReply = await calls.gamble(red);
      const { ok, top, win, credited, gHist, gStep } = reply;
      scope.GambleHint?.set(reply.hint);
      S.win = top ? credited : win;
      patch(ladder, { history: gHist, step: top ? ladder.maxSteps : gStep, lost: !ok });
      layer.classList.add(ok ? 'won' : 'lost');
      panel.turn(reply.card, ok);
      const rows = draw();
      if (!ok) S.phase = 'idle';
      machine.refresh();
      if (ok && !top) {
        sound('win');
        machine.say(words.guessed(win));
        await (panel.next ? panel.next() : wait(CARD_SEEN_MS));
        return;
      }
      if (top) await celebrate(rows, credited);
      else {
        machine.say(words.lost);
        await wait(1500);
      }
      patch(S, { win: 0, phase: 'idle' });
      end();
      machine.clearMarks();
    });
  };

  async function celebrate(rows: HTMLElement[], amount: number): Promise<void> {
    const effect = words.topTexts ? 'win' : 'big';
    sound(effect);
    house.showCredit();
    machine.say(words.top(amount));
    await wait(500);
    const celebration = { rows, amount, ...words.topTexts, sound: () => sound(effect) };
    await (scope.PyrWin ? scope.PyrWin.play(celebration) : wait(1200));
  }

  function end(): void {
    ladder.step = 0;
    layer.classList.remove('won', 'lost');
    show(false);
  }

  guesses[0]?.addEventListener('click', () => guess(true));
  guesses[1]?.addEventListener('click', () => guess(false));
  half?.addEventListener('click', machine.half);

  return {
    open,
    guess,
    end,
    isOpen: () => !layer.hidden,
    setMaxSteps(most: number): void {
      ladder.maxSteps = most;
    },
    /** Prepares the ladder for a new win, or restores the step and cards of a stored gamble. */
    restart(step = 0, history = ladder.history): void {
      patch(ladder, { step, history });
      updateBase();
    },
    halved(): void {
      panel.halved?.();
      updateBase();
    },
    refresh(): void {
      for (const each of guesses) {
        if (!each) continue;
        each.hidden = layer.hidden;
        each.disabled = house.busy;
      }
      if (half) half.disabled = house.busy || S.win < 2;
    },
  };
}
