import type { LevelUp } from '../../../logic/base/records.ts';
import { need } from '../../base/dom.ts';
import { restoreFocus } from '../../base/focus.ts';
import { countUp } from '../../base/motion.ts';
import { goHome } from '../../base/navigation.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
import { retryUntilSuccess } from '../../base/retry.ts';
import { setInRound } from '../../base/round.ts';
import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { soundSwitch } from '../../player/sound-switch.ts';
import { rulesWindow } from './top-bar.ts';

// Controls a game of one player against the house: sends one action at a time, shows the reply, and
// reads the state again if the shown one may be outdated.

interface Actions {
  state(): Promise<unknown>;
}

type Opening<Calls extends Actions> = Awaited<ReturnType<Calls['state']>>;

interface Screen<Calls extends Actions> {
  /** Returns the game's API calls, such as `() => VeskProfile.trio()`. */
  actions(): Calls;
  /**
   * Draws the state of the game: at the start, and again if the shown state may be outdated. Keeps
   * what the player has chosen meanwhile, if it is still valid. `replyLost` means that the reply to
   * an action never arrived, so the result of that action still has to be announced.
   */
  resume(opening: Opening<Calls>, replyLost: boolean): void;
  /** Connects buttons and keys to their actions; called once, after the first `resume`. */
  wire(opening: Opening<Calls>): void;
  /** Updates buttons and amounts; also called when the player's credit or level changes. */
  refresh(): void;
  /**
   * Returns the cost of the smallest possible round, which decides whether the player can play on.
   */
  smallestStake(): number;
  /** Returns the credit to display, if chips on the table reduce it. */
  credit?(): number;
  /**
   * Returns the element that gets the keyboard focus if the pressed button is hidden or disabled
   * after the action.
   */
  nextFocus?(): HTMLElement;
  /** Ids of the elements that display the credit. */
  creditIds?: string[];
  /** How long an error message is shown: after a refused action, and after a failed start. */
  errorMs?: [refused: number, start: number];
  /** Message for errors that have no text of their own. */
  fallbackError?: string;
}

interface Played {
  levelUp: LevelUp | null;
}

/** Error codes after which the shown state may be outdated and has to be read again. */
const OUTDATED_CODES = 'network http error dealt not_dealt no_win swapped no_swap played_on'.split(
  ' ',
);
/** Error codes that mean that no usable reply arrived; another attempt may succeed. */
const NO_REPLY_CODES = ['network', 'http'];
const ASK_AGAIN_MS = 3000;
const NO_SERVER = 'Nu mă pot conecta la server.';

export function houseGame<Calls extends Actions>(screen: Screen<Calls>) {
  const {
    credit = () => VeskProfile.get().credit,
    creditIds = ['credit'],
    errorMs: [refusedMs, startMs] = [3200, 4000],
    fallbackError = 'Eroare. Încearcă din nou.',
  } = screen;
  let calls: Calls;
  let open = false;
  let busy = false;
  let outdated = false;
  /**
   * Whether the reply to an action was lost although the server may have executed the action;
   * `resume` then announces the result.
   */
  let replyLost = false;
  let shown: number | undefined;
  const result = followAction();

  /** Shows the credit; with `ms`, it counts up or down from the amount shown before. */
  function showCredit(ms = 0): void {
    const from = shown;
    const to = credit();
    // If the display is already counting towards this amount, it continues.
    if (from === to) return;
    shown = to;
    for (const id of creditIds) void countUp(need(id), from ?? to, to, ms);
  }

  async function readAgain(still = () => true): Promise<undefined> {
    const opening = (await calls.state()) as Opening<Calls>;
    await VeskProfile.refresh(true);
    if (!still()) return;
    outdated = false;
    screen.resume(opening, replyLost);
  }

  /**
   * Reads the state again until the server replies, so that the player needn't press a button for
   * that.
   */
  function retryReading(): void {
    setTimeout(async () => {
      const idle = () => outdated && !busy;
      if (idle()) await readAgain(idle).catch(() => {});
      if (outdated) return retryReading();
      if (busy) return;
      showCredit();
      screen.refresh();
    }, ASK_AGAIN_MS);
  }

  /**
   * Runs one action of the player at a time; a refused action leaves the screen unchanged. Actions
   * that may raise the player's level return the reply with the new level.
   */
  async function act(action: (calls: Calls) => Promise<Played | undefined>): Promise<void> {
    if (busy || !open) return;
    const pressed = document.activeElement;
    busy = true;
    setInRound(true);
    screen.refresh();
    const wasOutdated = outdated;
    try {
      // The player chose this action while the shown state was outdated. It is dropped, and only
      // the state is read.
      const played = await (wasOutdated ? readAgain() : action(calls));
      if (!wasOutdated) replyLost = false;
      if (played?.levelUp) {
        const { level, bonus } = played.levelUp;
        toast(`NIVEL ${level}! +${fmt(bonus)} credite`, 3500);
      }
    } catch (error) {
      const { code = '', message } = error as { code?: string; message?: string };
      toast(message || fallbackError, refusedMs);
      if (code === 'credit') scope.VeskHud?.noCredit();
      outdated ||= OUTDATED_CODES.includes(code);
      replyLost ||= !wasOutdated && NO_REPLY_CODES.includes(code);
      if (outdated && !wasOutdated) await readAgain().catch(retryReading);
    }
    busy = false;
    setInRound(false);
    showCredit();
    screen.refresh();
    result.pause(REACTION_MS);
    // A button loses the keyboard focus when it is disabled, so it gets the focus back afterwards.
    restoreFocus(pressed, screen.nextFocus?.());
  }

  async function start(): Promise<void> {
    soundSwitch();
    calls = screen.actions();
    showCredit();
    const opening = (await retryUntilSuccess(calls.state, (error, tries) => {
      const { code = '', message } = error as { code?: string; message?: string };
      if (!NO_REPLY_CODES.includes(code)) throw error;
      if (tries === 1) toast(message || NO_SERVER, startMs);
    })) as Opening<Calls>;
    screen.resume(opening, false);
    screen.wire(opening);
    rulesWindow();
    VeskProfile.on('profile', () => {
      if (!busy) showCredit();
      screen.refresh();
    });
    open = true;
    scope.VeskPlaysOn = () => VeskProfile.get().credit >= screen.smallestStake();
    showCredit();
    screen.refresh();
  }

  need('btnHome').addEventListener('click', goHome);
  return {
    /** Starts the game after the player's profile has loaded. */
    start: (): Promise<void> =>
      VeskProfile.ready()
        .then(start)
        .catch(error => toast(error?.message || NO_SERVER, startMs)),
    act,
    showCredit,
    get busy() {
      return busy;
    },
    /**
     * Returns whether a press may start the next action: no action is running, and the player has
     * had time to see the result of the last one.
     */
    isReady: ({ timeStamp }: Event): boolean => !busy && result.isNoticed(timeStamp),
    /** Returns whether the credit covers a stake, and shows a message if it doesn't. */
    canAfford(stake: number, refusal = 'Credit insuficient'): boolean {
      if (stake <= credit()) return true;
      toast(refusal, refusedMs);
      return false;
    },
  };
}

declare module '../../base/scope.ts' {
  interface PageScope {
    /** Returns whether the credit is enough for another round. */
    VeskPlaysOn?: () => boolean;
  }
}
