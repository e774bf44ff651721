/*
 * Draws the Fazan match. `render` stores the newest state, lets the events trigger sounds,
 * messages and highlights, and then redraws the task, the players, the form and the clock. Events
 * go first, because they empty the field and change the highlighted seats that the drawing uses.
 * `tick` refreshes only the clock, and the buttons read the stored state when clicked.
 */
import type { FazanRow } from '../../../logic/party/fazan.ts';
import { need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { setText } from '../../base/text.ts';
import { answerForm } from './answer.ts';
import { emojiPicture } from './emoji-picture.ts';
import { playerList } from './players.ts';
import { letterOf } from './tiles.ts';
import type { FazanState, FazanUi } from './types.ts';
import { showRounds, showScore } from './windows.ts';

const LOW_MS = 6000;
const LONG = 14;
/**
 * Longer than the 2600 given to the message about the player's own letter, so that the news about
 * others comes after it.
 */
const OTHERS_DELAY_MS = 2800;

export function fazanScreen() {
  const showPlayers = playerList();
  const answer = answerForm();
  let S: FazanState | undefined;
  let ui: FazanUi | undefined;
  // Kept between renders, so the letters from a reveal stay highlighted until the next round or
  // match starts.
  let newHits: number[] = [];

  const press = (id: string, act: () => void) => need(id).addEventListener('click', act);
  press('fRules', () => {
    need('info').hidden = false;
  });
  press('fScore', () => S && showScore(S));
  press('fHist', () => {
    if (S?.game?.hist.length) showRounds(S);
    else ui?.toast('Încă nu s-a terminat nicio rundă.', 1800);
  });

  return {
    render(state: FazanState, ev: FazanState['ev'], handle: FazanUi): void {
      S = state;
      ui = handle;
      for (const event of ev) {
        if (event.t === 'fazan_start') newHits = [];
        if (event.t === 'round') {
          newHits = [];
          answer.clear();
          ui.play('round');
        }
        if (event.t === 'reveal') {
          // Turns flags into seat numbers: false, true, true becomes 1, 2.
          newHits = event.row.hit.flatMap((hit, seat) => (hit ? seat : []));
          announceRound(event.row, S, ui);
        }
      }
      showTask(S);
      showPlayers(S, newHits);
      answer.show(S, ui);
      showClock(S, ui.timeLeft());
    },
    tick: (state: FazanState, handle: FazanUi): void => showClock(state, handle.timeLeft()),
  };
}

/** Tells the player how the round ended for them, and who left the match. */
function announceRound(row: FazanRow, { id, me, seats }: FazanState, ui: FazanUi): void {
  // Returns early, so a player who has just left isn't also told about others who left in the same
  // round.
  if (row.outNow.includes(me)) {
    ui.play('bad');
    ui.toast('FAZAN! Ai strâns toate literele și ai ieșit din joc.', 3200);
    return;
  }
  if (row.hit[me]) {
    ui.play('bad');
    ui.toast(`N-ai găsit cuvântul: primești litera ${letterOf(row.letters[me])}!`, 2600);
  } else if (row.words[me]) ui.play('ok');
  const gone = row.outNow.flatMap(seat => seats[seat]?.name ?? []);
  if (gone.length === 0) return;
  const text = `${gone.join(' și ')} ${gone.length > 1 ? 'sunt' : 'e'} fazan!`;
  // Shown only if the player hasn't moved to another table meanwhile.
  setTimeout(() => ui.S?.id === id && ui.toast(text, 2400), OTHERS_DELAY_MS);
}

/**
 * Remembers the task between calls, so that the letter is animated only when a new one appears and
 * not at every redraw.
 */
let lastTask = '';

/** Shows the category and the letter of the round. */
function showTask({ game, phase }: FazanState): void {
  const [icon, name, letter] = ['fCatIcon', 'fCatName', 'fLetter'].map(id => need(id));
  const cat = game?.stage === 'intro' ? null : game?.cat;
  const waits = phase === 'waiting' ? 'Se așteaptă jucători…' : game ? 'Pregătiți-vă!' : 'Fazan';
  // The picture is replaced only when the category changes.
  if (icon.dataset.cat !== (cat?.id ?? '')) {
    icon.dataset.cat = cat?.id ?? '';
    icon.replaceChildren(...(cat ? [emojiPicture(cat.id, cat.icon)] : []));
  }
  setText(name, cat?.name ?? waits);
  setText(letter, cat && game ? game.letter : '?');
  name.parentElement!.className = cat ? (cat.name.length > LONG ? 'long' : '') : 'waits';
  letter.classList.toggle('waits', !cat);
  // The round is part of the key, so the same letter in two successive rounds still counts as new.
  const task = cat && game ? `${game.round} ${game.letter}` : '';
  if (task && task !== lastTask) restartAnimation(letter, 'enter');
  lastTask = task;
}

/**
 * Rounds up by default, so 29,400 ms shows as 00:30 and 00:00 appears only when no time is left.
 */
function clock(ms: number, round: (value: number) => number = Math.ceil): string {
  const seconds = round(ms / 1000);
  const two = (value: number) => String(value).padStart(2, '0');
  return `${two(Math.floor(seconds / 60))}:${two(seconds % 60)}`;
}

function showClock({ game }: FazanState, left: number): void {
  const time = need('fTime');
  const open = game?.stage === 'q';
  if (open) setText(time, clock(left));
  else if (game?.stage === 'intro') setText(time, clock(Math.max(1000, left)));
  else setText(time, clock(game?.qMs ?? 30_000, Math.round));
  need('fClock').classList.toggle('low', open && left < LOW_MS);
  const sand = need('fSand');
  sand.classList.toggle('runs', open);
  // The share of time left, at most 1: 15,000 of 30,000 ms gives 0.5. Outside the question it is
  // 1.
  sand.style.setProperty('--left', String(open ? Math.min(1, left / game.qMs) : 1));
  // `round` counts from 0. The cap keeps the number from passing the total, as in 13 of 12.
  const round = game && `Runda ${Math.min(game.round + 1, game.total)} din ${game.total}`;
  setText(need('fRound'), round ?? '');
}
