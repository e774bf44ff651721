import { patch } from '../../../../logic/base/patch.ts';
import '../../gamble/gamble.css';
import type { CardReply } from '../../../../logic/portal/game-calls.ts';
import { BLACK, RED } from '../../../../logic/slots/gamble.ts';
import { el, need } from '../../../base/dom.ts';
import { restoreFocus } from '../../../base/focus.ts';
import { restartAnimation, wait } from '../../../base/motion.ts';
import { loadPicture } from '../../../base/picture.ts';
import { scope } from '../../../base/scope.ts';
import { fmt, setText } from '../../../base/text.ts';
import { trapFocus } from '../../../shell/focus.ts';
import { collect } from '../collect.ts';
import { config } from '../config.ts';
import { countCredit, syncCredit } from '../credit.ts';
import { msg } from '../message.ts';
import { FX } from '../particles.ts';
import { emit } from '../published-events.ts';
import { actions } from '../slot-actions.ts';
import { play, stopSnd } from '../sounds.ts';
import { player, S } from '../state.ts';
import { theme } from '../theme.ts';
import { showState } from '../view.ts';
import { GAMBLE_OVER, readStaked } from './staked.ts';

// The gamble: the player stakes the whole win on the colour of the next card, up to the top of a
// ladder.

const button = (id: string) => need<HTMLButtonElement>(id);

/** True while a guess is being sent or its result is shown; the buttons are disabled meanwhile. */
let busy = false;
/** The last cards, newest first. */
let history: string[] = [];

export const keepHistory = (cards: string[]): void => {
  history = cards;
};

const isRed = (card: string): boolean => card.includes('red');
const cardPicture = (card: string): string => `${theme.cardImg ?? theme.img}${card}.webp`;

const say = (text: string): void => {
  need('gMsg').textContent = text;
};

export function openCards(): void {
  S.phase = 'gamble';
  S.gStep = 0;
  FX.clear();
  need('gamble').hidden = false;
  trapFocus(need('gamble'), gambleCollect);
  say('Roșu sau negru?');
  faceDown();
  draw();
  showState();
  scope.GambleStack?.reset();
  play('redblack');
  // Loads all card pictures in advance, so that the drawn card appears without delay.
  for (const card of [...RED, ...BLACK]) void loadPicture(cardPicture(card));
}

function close(): void {
  stopSnd('redblack');
  need('gamble').hidden = true;
}

/**
 * Loads the pictures of the card backs. The page leaves them out until the player has a win to
 * gamble.
 */
export function loadBacks(): void {
  for (const back of document.querySelectorAll<HTMLImageElement>('.gback > img'))
    back.loading = 'eager';
}

/** Turns the card face down: the red and the black back alternate until a card is drawn. */
function faceDown(): void {
  const box = need('gCardBox');
  box.classList.remove('won', 'lost');
  box.classList.add('flash');
}

function draw(): void {
  const top = config.maxGambleSteps;
  const rows = Array.from({ length: top + 1 }, (_, i) => {
    const step = top - i;
    const mark = step === S.gStep ? 'cur' : step === S.gStep + 1 ? 'next' : '';
    return el(
      'div',
      { class: step < S.gStep ? 'done' : mark, style: `width:${100 - 7 * step}%` },
      el('b', {}, step === 0 ? 'MIZĂ' : `×${2 ** step}`),
      el('span', {}, fmt(S.win * 2 ** (step - S.gStep))),
    );
  });
  need('pyr').replaceChildren(...rows);
  setText(need('gStake'), fmt(S.win));
  setText(need('gNext'), fmt(2 * S.win));
  need('gHist').replaceChildren(
    ...history
      .slice(0, 5)
      .map(card => el('img', { src: cardPicture(card), alt: isRed(card) ? 'roșu' : 'negru' })),
  );
  for (const id of ['gRed', 'gBlack']) button(id).disabled = busy || S.gStep >= top;
  button('gHalf').disabled = busy || S.win < 2;
  button('gCollect').disabled = busy;
}

/**
 * Waits for the server's reply. If the request fails, it shows the reason and returns undefined.
 */
async function waitForReply<T>(request: Promise<T>, otherwise: string): Promise<T | undefined> {
  busy = true;
  draw();
  try {
    return await request;
  } catch (error) {
    const { code, message } = error as { code?: string; message?: string };
    say(message || otherwise);
    await readStake(code);
    busy = false;
    draw();
    return undefined;
  }
}

async function readStake(code?: string): Promise<void> {
  const staked = await readStaked(code);
  if (!staked) return;
  const { win, gStep } = staked;
  history = staked.gHist;
  patch(S, { win, gStep });
  if (win === 0) endGamble(GAMBLE_OVER);
}

const playing = (): boolean => S.phase === 'gamble' && !busy;

export async function guess(red: boolean): Promise<void> {
  if (!playing()) return;
  const pressed = document.querySelector(':focus-visible');
  const reply = await waitForReply(
    actions().gamble(red) as Promise<CardReply>,
    'Eroare. Încearcă din nou.',
  );
  if (!reply) return;
  scope.GambleHint?.set(reply.hint);
  show(reply);
  await wait(1100);
  busy = false;
  if (!reply.ok) endGamble('Ai pierdut la dublaj.');
  else if (S.gStep >= config.maxGambleSteps) await celebrateTop();
  else {
    scope.GambleStack?.push(cardPicture(reply.card));
    faceDown();
    draw();
    // The button lost the keyboard focus when it was disabled. Without the focus, Enter would
    // collect the win.
    restoreFocus(pressed);
  }
}

function show({ card, ok, gHist, top, win, credited, gStep }: CardReply): void {
  const face = need<HTMLImageElement>('gCard');
  face.src = cardPicture(card);
  face.alt = isRed(card) ? 'Carte roșie' : 'Carte neagră';
  const box = need('gCardBox');
  box.classList.remove('flash');
  box.classList.add(ok ? 'won' : 'lost');
  restartAnimation(face, 'flip');
  history = gHist;

  if (ok) {
    S.win = top ? credited : win;
    S.gStep = top ? config.maxGambleSteps : gStep;
    FX.sparkle(960, 470, 40);
    play('win_sound', true);
    say(`Corect! Câștig ${fmt(S.win)}`);
    emit('gamble', { result: 'win', amount: S.win });
  } else {
    play('roll_stop_click', true);
    say(`Greșit! Ai pierdut ${fmt(S.win)}`);
    emit('gamble', { result: 'lose', amount: S.win });
    S.win = 0;
  }
  draw();
  showState();
}

function endGamble(message: string): void {
  close();
  S.phase = 'idle';
  syncCredit(); // a reply that was lost may have changed the credit
  msg(message);
  showState();
}

async function celebrateTop(): Promise<void> {
  busy = true;
  draw();
  await scope.PyrWin?.play({
    host: need('stage'),
    rows: need('pyr').children,
    amount: S.win,
    sound: () => play('win_sound'),
  });
  busy = false;
  close();
  collect({ paid: true });
  msg('Vârful piramidei! Ai colectat câștigul.', true);
}

export async function gambleHalf(): Promise<void> {
  if (!playing() || S.win < 2) return;
  const reply = await waitForReply(actions().half(), 'Eroare.');
  if (!reply) return;
  scope.GambleHint?.set(reply.hint);
  busy = false;
  S.win = reply.win;
  countCredit(player.credit, 500);
  say(`Ai colectat ${fmt(reply.credited)}. Joci cu ${fmt(reply.win)}`);
  emit('balance', { credit: player.credit });
  draw();
  showState();
}

export function gambleCollect(): void {
  if (!playing()) return;
  close();
  collect();
}
