import type { LevelUp } from '../../../logic/base/records.ts';
import { need } from '../../base/dom.ts';
import { countUp } from '../../base/motion.ts';
import { untilAnswered } from '../../base/retry.ts';
import { inRound } from '../../base/round.ts';
import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { soundSwitch } from '../../player/sound-switch.ts';
import { homeButton } from './top-bar.ts';

// One player against the house: the screen asks for one thing at a time, shows what the answer
// says, and reads anew where play stands when it can no longer know.

interface Actions {
  state(): Promise<unknown>;
}

type Opening<Game extends Actions> = Awaited<ReturnType<Game['state']>>;

interface Screen<Game extends Actions> {
  /** The game's calls, such as `() => VeskProfile.trio()`. */
  actions(): Game;
  /**
   * Draws where play stands: at the start, and again when the screen no longer knows. What the player
   * has chosen meanwhile, and still holds good, should stay. `lost` when an answer never came: what it
   * would have told is told now. What has been played in another page was told there.
   */
  resume(opening: Opening<Game>, lost: boolean): void;
  /** Gives controls and keys their deeds; runs once, after the first `resume`. */
  wire(opening: Opening<Game>): void;
  /** Buttons and figures follow what the screen knows; also runs when credit or level change. */
  refresh(): void;
  /** What the smallest round still costs: who has that can play on. */
  least(): number;
  /** The credit to show, where chips on the table lower it. */
  credit?(): number;
  /** Ids of the elements that show it. */
  credits?: string[];
  /** How long a refusal stands, and a failed start. */
  errorMs?: [refused: number, start: number];
  /** What a refusal without words says. */
  otherwise?: string;
}

interface Played {
  levelUp: LevelUp | null;
}

/** After these nobody here knows where play stands: no answer came, or it denies what is shown. */
const UNSURE = 'network http error dealt not_dealt no_win swapped no_swap played_on'.split(' ');
/** Of these another try may know more. */
const LOST = ['network', 'http'];
const ASK_AGAIN_MS = 3000;
const NO_SERVER = 'Nu mă pot conecta la server.';

export function houseGame<Game extends Actions>(screen: Screen<Game>) {
  const {
    credit = () => VeskProfile.get().credit,
    credits = ['credit'],
    errorMs: [refusedMs, startMs] = [3200, 4000],
    otherwise = 'Eroare. Încearcă din nou.',
  } = screen;
  let game: Game;
  let open = false;
  let busy = false;
  let unsure = false;
  /** What was asked then may arrive late, until another deed has been answered. */
  let answerLost = false;
  let shown: number | undefined;

  /** Shows the credit, or counts towards it from the one shown. */
  function showCredit(ms = 0): void {
    const from = shown;
    const to = credit();
    // A count on its way there is left alone.
    if (from === to) return;
    shown = to;
    for (const id of credits) void countUp(need(id), from ?? to, to, ms);
  }

  async function readAgain(still = () => true): Promise<undefined> {
    const opening = (await game.state()) as Opening<Game>;
    await VeskProfile.refresh(true);
    if (!still()) return;
    unsure = false;
    screen.resume(opening, answerLost);
  }

  /** Once the server answers again, the next press counts: the player need not press for this. */
  function askAgain(): void {
    setTimeout(async () => {
      const idle = () => unsure && !busy;
      if (idle()) await readAgain(idle).catch(() => {});
      if (unsure) return askAgain();
      if (busy) return;
      showCredit();
      screen.refresh();
    }, ASK_AGAIN_MS);
  }

  /**
   * Runs one deed of the player at a time; what is refused leaves the screen as it was. A deed that
   * may lift the player to a new level gives back the reply that says so.
   */
  async function act(deed: (game: Game) => Promise<Played | undefined>): Promise<void> {
    if (busy || !open) return;
    const pressed = document.activeElement;
    busy = true;
    inRound(true);
    screen.refresh();
    const lost = unsure;
    try {
      // The deed was meant for what the screen showed, so it waits for another press.
      const played = await (lost ? readAgain() : deed(game));
      if (!lost) answerLost = false;
      if (played?.levelUp) {
        const { level, bonus } = played.levelUp;
        toast(`NIVEL ${level}! +${fmt(bonus)} credite`, 3500);
      }
    } catch (error) {
      const { code = '', message } = error as { code?: string; message?: string };
      toast(message || otherwise, refusedMs);
      if (code === 'credit') scope.VeskHud?.noCredit();
      unsure ||= UNSURE.includes(code);
      answerLost ||= !lost && LOST.includes(code);
      if (unsure && !lost) await readAgain().catch(askAgain);
    }
    busy = false;
    inRound(false);
    showCredit();
    screen.refresh();
    // A button that goes dark loses the keyboard, and has it back when it can be pressed again.
    if (document.activeElement === document.body && pressed instanceof HTMLElement)
      pressed.focus({ preventScroll: true });
  }

  async function start(): Promise<void> {
    soundSwitch();
    homeButton();
    game = screen.actions();
    showCredit();
    const opening = (await untilAnswered(game.state, (error, tries) => {
      const { code = '', message } = error as { code?: string; message?: string };
      if (!LOST.includes(code)) throw error;
      if (tries === 1) toast(message || NO_SERVER, startMs);
    })) as Opening<Game>;
    screen.resume(opening, false);
    screen.wire(opening);
    VeskProfile.on('profile', () => {
      if (!busy) showCredit();
      screen.refresh();
    });
    open = true;
    scope.VeskPlaysOn = () => VeskProfile.get().credit >= screen.least();
    showCredit();
    screen.refresh();
  }

  return {
    /** Starts the game as soon as the player is known. */
    start: (): Promise<void> =>
      VeskProfile.ready()
        .then(start)
        .catch(error => toast(error?.message || NO_SERVER, startMs)),
    act,
    showCredit,
    get busy() {
      return busy;
    },
    /** Whether the credit covers a stake; says so when it does not. */
    affords(stake: number, refusal = 'Credit insuficient'): boolean {
      if (stake <= credit()) return true;
      toast(refusal, refusedMs);
      return false;
    },
  };
}

declare module '../../base/scope.ts' {
  interface PageScope {
    /** Whether the credit is enough for another round. */
    VeskPlaysOn?: () => boolean;
  }
}
