/*
 * Runs the double-or-nothing rounds on a pyramid of steps. The host passes in a table whose state
 * object is shared: this code writes the win and phase straight into it. A round goes from open to
 * guess, which asks the game for a card inside house.act and then continues with climb, summit or
 * fall. The last two set the phase back to idle, close the window and tell the host through ended.
 */
import type { GambleReply } from '../../../logic/house/video-poker.ts';
import { el, need } from '../../base/dom.ts';
import { replay, wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { fmt, setText } from '../../base/text.ts';
import { cardName, cardPicture, colourName } from '../../house/video-poker/cards.ts';
import { sound } from '../../house/video-poker/sounds.ts';

/**
 * What the host must supply. The state has to be the host's own live object, not a copy, because
 * the gamble changes it in place.
 */
interface Table {
  state: { phase: 'idle' | 'dealt' | 'win'; win: number };
  house: {
    readonly busy: boolean;
    act(
      deed: (game: { gamble(red: boolean): Promise<GambleReply> }) => Promise<void>,
    ): Promise<void>;
    showCredit(): void;
  };
  say(text: string): void;
  refresh(): void;
  collect(): void;
  half(): void;
  /** The gamble has ended without a collect. */
  ended(): void;
}

/** Red or black over the whole stage: every right guess climbs one step of the pyramid. */
export function pyramidGamble(table: Table) {
  const { state: S, house } = table;
  const window = need('gamble');
  const pyramid = need('gPyr');
  const box = need('gCardBox');
  const face = need<HTMLImageElement>('gFace');
  const button = (id: string) => need<HTMLButtonElement>(id);
  // Number of the highest step, 5 until steps() sets another.
  let top = 5;
  let step = 0;
  let base = 0;
  let history: number[] = [];

  /** The stake at the foot of the pyramid, from the win that stands on the current step. */
  const rebase = () => {
    // Each step doubles the amount, so a win of 80 on step 3 comes from a base of 80 / 8 = 10.
    // Whoever changes the win other than by a guess must call this, or the rows show amounts from
    // the old base.
    base = S.win / 2 ** step;
    if (!window.hidden) draw();
  };

  function draw(): void {
    setText(need('gStake'), fmt(S.win));
    setText(need('gNext'), fmt(S.win * 2));
    need('gHist').replaceChildren(
      ...history.map(card => el('img', { src: cardPicture(card), alt: colourName(card) })),
    );
    // Rows are built from the top step down to 0, the stake.
    const rows = Array.from({ length: top + 1 }, (_, below) => {
      const k = top - below;
      const place = k < step ? 'done' : k === step ? 'cur' : k === step + 1 ? 'next' : '';
      // Higher rows are narrower: with five steps, step 1 is 92% wide and step 5 is 60%.
      const width = k === 0 ? 100 : 100 - (k * 40) / top;
      return el(
        'div',
        { class: place, style: `width:${width}%` },
        el('b', {}, k === 0 ? 'MIZĂ' : `×${2 ** k}`),
        el('span', {}, fmt(base * 2 ** k)),
      );
    });
    pyramid.replaceChildren(...rows);
  }

  /** Face down again: the two backs take turns. */
  function faceDown(): void {
    box.classList.remove('won', 'lost');
    box.classList.add('flash');
    setText(need('gMsg'), 'Roșu sau negru?');
  }

  function open(): void {
    if (S.phase !== 'win' || house.busy) return;
    // Must come before rebase, which draws only while the window is visible.
    window.hidden = false;
    faceDown();
    rebase();
    table.refresh();
    scope.GambleStack?.reset();
  }

  function close(): void {
    window.hidden = true;
  }

  const guess = (red: boolean) => {
    // The n key calls this without looking at the window, so a closed gamble has to be turned away
    // here.
    if (window.hidden) return;
    void house.act(async game => {
      sound('rb');
      const reply = await game.gamble(red);
      scope.GambleHint?.set(reply.hint);
      // History and step are taken from the reply instead of being counted here, so the pyramid
      // follows the game's own record.
      history = reply.gHist;
      step = reply.gStep;
      box.classList.remove('flash');
      box.classList.add(reply.ok ? 'won' : 'lost');
      face.src = cardPicture(reply.card);
      face.alt = cardName(reply.card);
      replay(face, 'flip');
      // Tested before ok, because reaching the top pays out and ends the gamble instead of
      // offering another guess.
      if (reply.top) await summit(reply.credited);
      else if (reply.ok) await climb(reply.win);
      else await fall();
    });
  };

  async function climb(win: number): Promise<void> {
    S.win = win;
    sound('win');
    setText(need('gMsg'), 'AI GHICIT!');
    table.say(`Ai ghicit! Câștig ${fmt(win)}. Mai dublezi sau încasezi?`);
    draw();
    await wait(900);
    scope.GambleStack?.push(face.src);
    faceDown();
  }

  async function summit(paid: number): Promise<void> {
    // The pyramid is drawn before the win is cleared, since the stake text reads S.win.
    step = top;
    draw();
    Object.assign(S, { win: 0, phase: 'idle' });
    sound('big');
    house.showCredit();
    setText(need('gMsg'), 'VÂRFUL PIRAMIDEI!');
    table.say(`Ai urcat toată piramida! Ai încasat ${fmt(paid)}`);
    await wait(500);
    // The rows are copied into an array, highest step first. Without PyrWin a plain pause of 1.3 s
    // takes the place of the animation.
    const rows = [...pyramid.children] as HTMLElement[];
    const celebration = { rows, amount: paid, sound: () => sound('big') };
    await (scope.PyrWin ? scope.PyrWin.play(celebration) : wait(1300));
    step = 0;
    close();
    table.ended();
  }

  async function fall(): Promise<void> {
    // Cleared before draw, so the stake and the next amount show 0 while the rows keep the amounts
    // worked out from base.
    Object.assign(S, { win: 0, phase: 'idle' });
    setText(need('gMsg'), 'AI PIERDUT');
    draw();
    table.say('Ai pierdut dublajul. Apasă DEAL pentru o mână nouă');
    await wait(1500);
    close();
    table.ended();
  }

  button('gRed').addEventListener('click', () => guess(true));
  button('gBlack').addEventListener('click', () => guess(false));
  button('gHalf').addEventListener('click', table.half);
  button('gCollect').addEventListener('click', table.collect);

  return {
    open,
    close,
    rebase,
    isOpen: () => !window.hidden,
    steps(most: number): void {
      top = most;
    },
    /** A new win starts at the foot of the pyramid; a stored one stands where it was left. */
    restart(at = 0, cards = history): void {
      // Called without arguments, this goes back to step 0 and keeps the cards of earlier rounds
      // on show. It draws nothing itself.
      step = at;
      history = cards;
    },
    refresh(): void {
      for (const id of ['gRed', 'gBlack', 'gCollect']) button(id).disabled = house.busy;
      // A win below 2 can't be halved.
      button('gHalf').disabled = house.busy || S.win < 2;
    },
    key(letter: string): void {
      // The first r opens the window and the next one guesses red.
      if (letter === 'r') window.hidden ? open() : guess(true);
      if (letter === 'n') guess(false);
    },
  };
}
