/*
 * Turns new table states and their events into animations, sounds, toasts and status texts, and
 * sends the player's rolls and moves through `ui.act`. `render` stores the newest state and
 * handle, then puts the events on one promise chain, so that their animations run one after
 * another. While a roll or move is still animating, `ways` and `mayRoll` offer nothing, which
 * locks the board until the player has seen what happened. `draw` derives buttons, marks and
 * status from the shared state, and a queued `draw` after the events unlocks the board.
 */
import { el, need } from '../../base/dom.ts';
import { skipsMotion, wait } from '../../base/motion.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { fmt, setText } from '../../base/text.ts';
import { hasTurn, turnTime } from '../../screens/match/turn.ts';
import { tumblingDie } from './die.ts';
import { targetMarks } from './marks.ts';
import { pawnLayer } from './pawns.ts';
import { playerPlates } from './plates.ts';
import { coloursOf, quarterTurns } from './rotation.ts';
import type { LudoState, LudoTableEvent, LudoUi } from './types.ts';

/**
 * Delay before the only possible move is played automatically, so that the player sees the die
 * first.
 */
const ONLY_WAY_MS = 650;

type Rolled = Extract<LudoTableEvent, { t: 'roll' }>;
type Moved = Extract<LudoTableEvent, { t: 'move' }>;

/**
 * `||` instead of `??`, so that an empty name gets the fallback too.
 */
const nameOf = (S: LudoState, seat: number): string => S.seats[seat]?.name || 'Adversarul';

/** Describes another player's roll in a sentence for screen readers. */
export function eventText(event: LudoTableEvent, S: LudoState): string | undefined {
  // Events without a seat and the viewer's own events give no sentence.
  if (!('seat' in event) || event.seat === S.me) return undefined;
  if (event.t === 'roll') return `${nameOf(S, event.seat)} a dat ${event.v}`;
  return undefined;
}

/** Controls the ludo board, the die and the status texts. */
export function ludoScreen() {
  let ui: LudoUi | undefined;
  let S: LudoState | undefined;
  /** Number of rolls and moves whose animation hasn't ended yet. */
  let animating = 0;
  // End of the animation queue; `queue` replaces it with a promise that includes the new step.
  let chain = Promise.resolve();
  let onlyWay: ReturnType<typeof setTimeout> | undefined;
  const time = turnTime();
  const plates = playerPlates();
  const rollButton = need<HTMLButtonElement>('rollBtn');

  // Seat from whose side the board is seen. A negative `me` becomes seat 0, the same rule as in
  // `quarterTurns`, so the two must stay in step.
  const own = () => Math.max(0, S?.me ?? 0);
  const mine = () => Boolean(ui?.myTurn() && S?.game);
  const free = () => mine() && animating === 0 && !ui?.sending();
  const mayRoll = () => free() && !S?.game?.dice;
  // Empty until the die has been rolled, and also during animations or while an action is being
  // sent. Callers can therefore treat an entry in it as a move that may be sent now.
  const ways = () => (free() && S?.game?.dice ? S.game.can : []);

  const queue = (step: () => unknown) => {
    // A failing step is logged and the chain continues; left rejected, it would skip the steps
    // queued after it.
    chain = chain.then(step).then(
      () => undefined,
      error => console.error(error),
    );
  };

  // ---- the player's turn

  const send = async (action: Parameters<LudoUi['act']>[0]) => {
    // The first `draw` doesn't wait for the answer. The second runs only if the action wasn't
    // accepted, to bring the controls back in line with the state.
    const answer = ui?.act(action);
    draw();
    if (!(await answer)?.ok) draw();
  };
  const roll = () => {
    if (mayRoll()) void send({ type: 'roll' });
  };
  const choose = (seat: number, piece: number) => {
    // Clicks on other players' pawns, on pawns that can't move and during animations end here
    // without effect.
    if (seat === S?.me && ways().some(way => way.piece === piece))
      void send({ type: 'move', piece });
  };

  const pawns = pawnLayer(choose);
  const die = tumblingDie(roll);
  // `own()` is called inside the callbacks, because the seat isn't known until the first `render`.
  const mark = targetMarks(
    piece => choose(own(), piece),
    piece => pawns.pawn(own(), piece),
  );
  rollButton.addEventListener('click', roll);
  rovingFocus(need('diceBox'));

  // ---- drawing

  const draw = () => {
    const { game } = S ?? {};
    const open = ways();
    // Another player's last move is marked only once nothing is animating, as its pawn may still
    // be on the way.
    const last = game?.last && game.last.seat !== S?.me && animating === 0 ? game.last : undefined;
    pawns.mark((seat, piece) => seat === own() && open.some(way => way.piece === piece), last);
    mark(S ? coloursOf(S)[own()] : 0, open);
    const may = mayRoll();
    for (const button of [die.button, rollButton]) button.disabled = !may;
    need('diceBox').classList.toggle('mine', may);
    playOnlyWay();
    drawStatus();
  };

  /**
   * Plays the move automatically if all possible moves lead to the same cell, such as leaving the
   * base.
   */
  const playOnlyWay = () => {
    // Every `draw` comes through here, so the delay starts over with each redraw.
    clearTimeout(onlyWay);
    const same = () => {
      const open = ways();
      // The length check is needed because `every` is true for an empty list. Two pawns that both
      // lead to cell 5 give the first of them; targets 5 and 9 give `undefined`, and the player
      // has to choose.
      return open.length > 0 && open.every(({ to }) => to === open[0].to) ? open[0] : undefined;
    };
    if (!same()) return;
    onlyWay = setTimeout(() => {
      // Checked again after the delay, because the player may have moved or a new state may have
      // arrived meanwhile.
      const way = same();
      if (way) void send({ type: 'move', piece: way.piece, auto: true });
    }, ONLY_WAY_MS);
  };

  const drawStatus = () => {
    if (!S) return;
    const { game, stake, seatsN, current } = S;
    const playing = hasTurn(S) && game;
    setText(need('bMsg'), message(S));
    // The pot is the stake times the number of seats: a stake of 50 at a table for 4 shows 200.
    setText(need('tLimits'), `Miză ${fmt(stake)} · Pot ${fmt(stake * seatsN)}`);
    need('stDot').dataset.colour = playing ? String(game.col[current]) : '';
    need('nStatus').classList.toggle('mine', mine());
    // Dots appear only from two tries up: 2 tries give `●●○`, while 1 counts as 0 and hides them.
    // `tries` must not exceed 3, since `repeat` throws on a negative count.
    const tries = playing && !game.dice && game.tries > 1 ? game.tries : 0;
    const dots = '●'.repeat(tries) + '○'.repeat(3 - tries);
    const help = mine() && !game?.dice ? 'Atinge zarul sau butonul' : '';
    showTries(tries > 0 ? dots : '', help);
  };

  let written = '';
  const showTries = (dots: string, help: string) => {
    // Leaves the elements untouched if the text is the same as before. The dots take precedence
    // over the help text.
    if (written === (dots || help)) return;
    written = dots || help;
    need('tries').replaceChildren(
      ...(dots
        ? ['Încercări să dai 6:', el('br'), el('b', { 'data-noi18n': true }, dots)]
        : [help]),
    );
  };

  const message = (state: LudoState): string => {
    const { game, phase, current } = state;
    if (!hasTurn(state) || !game) {
      return phase === 'waiting' ? 'Se așteaptă jucători' : 'Partida s-a terminat';
    }
    const { dice, tries } = game;
    if (mine()) {
      if (dice) return `Ai dat ${dice}: alege o piesă`;
      return tries > 1 ? 'Aruncă: ai nevoie de 6!' : 'Rândul tău: aruncă zarul!';
    }
    const name = nameOf(state, current);
    return dice ? `${name} a dat ${dice}` : `${name} aruncă zarul…`;
  };

  const tick = () => {
    plates.tick();
    const { text, low } = time.left(ui?.timeLeft() ?? 0);
    setText(need('timeTxt'), text);
    need('mTimer').classList.toggle('low', low && mine());
  };

  const turnBoard = (state: LudoState) => {
    const turns = quarterTurns(state);
    const colours = coloursOf(state);
    need('board').style.setProperty('--turn', `${turns * 90}deg`);
    // Colours without a seat get an element in `bases`: with colours 0 and 2 in play, these are 1
    // and 3.
    const idle = [0, 1, 2, 3].filter(colour => !colours.includes(colour));
    need('bases').replaceChildren(...idle.map(colour => el('i', { class: `b${colour}` })));
    pawns.turn(turns);
  };

  // ---- events from the table

  const showRoll = async (
    { seat, v, n, tries }: Rolled,
    state: LudoState,
    { play, toast }: LudoUi,
  ) => {
    play('dice');
    await die.roll(v, coloursOf(state)[seat]);
    // Only the player's own roll without a possible move gets a toast. A 3 with 2 tries left shows
    // "Nu e 6. Mai ai 2 încercări."; with 0 tries left it says that no move is possible with 3.
    if (n > 0 || seat !== state.me) return;
    const more = tries === 1 ? 'încercare' : 'încercări';
    const again = `Nu e 6. Mai ai ${tries} ${more}.`;
    toast(tries > 0 && v !== 6 ? again : `Nicio mutare posibilă cu ${v}.`, 1600);
  };

  const showMove = async (move: Moved, state: LudoState, { play, toast }: LudoUi) => {
    const { seat, piece, from, to, cap, home } = move;
    // A negative `from` means that the pawn leaves the base, so it flies to its cell instead of
    // hopping along the track.
    if (from < 0) {
      await pawns.fly(seat, piece, to);
      play('move');
    } else await pawns.hop(seat, piece, to, () => play('step'));

    if (cap.length > 0) {
      if (!skipsMotion()) need('board').animate({ translate: SHAKE }, 320);
      for (const hit of cap) {
        play('cap');
        // Not awaited, so that all captured pawns fly back to the base (-1) together; the wait
        // below holds the queue meanwhile.
        void pawns.fly(hit.seat, hit.piece, -1);
      }
      if (!skipsMotion()) await wait(560);
    }
    if (home) play('home');

    const name = nameOf(state, seat);
    for (const hit of cap) {
      const owner = nameOf(state, hit.seat);
      if (hit.seat === state.me) toast(`${name} te-a trimis în bază. Nu te supăra, frate!`, 2600);
      else if (seat === state.me) toast(`Ai trimis piesa lui ${owner} înapoi în bază!`, 2400);
      else toast(`${name} l-a trimis pe ${owner} în bază!`, 2000);
    }
    // A capture in the same move already has its own toast, so this one is left out then.
    if (home && seat === state.me && cap.length === 0) toast('O piesă a ajuns în casă!', 1800);
  };

  // Queued steps use the `state` and `handle` that came with the event, because `S` may already be
  // newer when they run.
  const show = (event: LudoTableEvent, state: LudoState, handle: LudoUi) => {
    if (event.t === 'start') {
      queue(() => {
        pawns.build(coloursOf(state), true);
        turnBoard(state);
      });
    } else if (event.t === 'first') {
      const others = `${nameOf(state, event.seat)} începe`;
      const own = event.seat === state.me;
      queue(() => handle.toast(own ? 'Tu începi! Aruncă zarul.' : others, 2200));
    } else if (event.t === 'roll' || event.t === 'move') {
      // Counted at once and not inside the queued step, so that the board is locked before the
      // animation's turn comes.
      animating++;
      queue(async () => {
        try {
          await (event.t === 'roll'
            ? showRoll(event, state, handle)
            : showMove(event, state, handle));
        } finally {
          // In `finally`, because a failed animation would otherwise keep the board locked.
          animating--;
        }
      });
    } else if (event.t === 'again' && event.seat === state.me) {
      queue(() => handle.toast('Ai dat 6: mai arunci o dată!', 1600));
    }
  };

  return {
    tick,
    render(next: LudoState, events: LudoTableEvent[], handle: LudoUi) {
      // A state with another `id` counts as a fresh start, without a predecessor.
      const before = S?.id === next.id ? S : undefined;
      ui = handle;
      S = next;
      // True if phase, player and die are unchanged. Without a previous state the first comparison
      // fails, so the later ones can read `before` directly.
      const goesOn =
        before?.phase === next.phase &&
        before.current === next.current &&
        before.game?.dice === next.game?.dice;
      time.begin(next, goesOn);
      const moved = before?.seatsN !== next.seatsN || before.me !== next.me;
      // The pawns are placed at once if the seats or the viewer changed, or if there is nothing to
      // animate. Otherwise they stay where they are, so that the animations start from the old
      // position.
      if (moved || (events.length === 0 && animating === 0)) {
        pawns.build(coloursOf(next), false);
        turnBoard(next);
        if (next.game?.dice) die.show(next.game.dice);
      }
      for (const event of events) show(event, next, handle);
      queue(() => {
        // If more animations are queued, they belong to a newer state, which will place the pawns
        // after them.
        if (animating === 0) pawns.match(S?.game?.pcs ?? []);
        draw();
      });
      plates.show(next, handle, goesOn);
      // Draws right away, with the board locked if rolls or moves were just queued; the queued
      // `draw` follows after them.
      draw();
      tick();
    },
  };
}

/**
 * Begins and ends at the resting position, so that the board doesn't jump.
 */
const SHAKE = ['0 0', '-9px 5px', '8px -6px', '-6px -4px', '4px 3px', '0 0'];
