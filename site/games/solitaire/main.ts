import './solitaire.css';
import { canDraw, finishStep, type PileId, type Source } from '../../../logic/cards/solitaire.ts';
import { announce } from '../../base/announce.ts';
import { need } from '../../base/dom.ts';
import { goHome } from '../../base/navigation.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { ownSoundButton } from '../../screens/house/top-bar.ts';
import { celebrate, dealCards, layCards, nameOf } from './cards.ts';
import {
  blocked,
  busy,
  canUndo,
  chooseDraws,
  currentGame,
  draws,
  forget,
  isStored,
  newGame,
  offersFinish,
  play,
  resumeClock,
  save,
  stats,
  storeDraws,
  turnStock,
  undo,
  updateTime,
} from './game.ts';
import { listenToKeys } from './keys.ts';
import { listenToPointer } from './pointer.ts';
import { sound } from './sounds.ts';

const clock = (seconds: number): string => {
  const whole = Math.floor(seconds);
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
};

const player = { play: playMove, draw, refused: sound.bad };
listenToPointer(player);
const keys = listenToKeys(player);

function showFigures(): void {
  const { time, moves, score, draw } = currentGame();
  setText(need('sTime'), clock(time));
  setText(need('sMoves'), fmt(moves));
  setText(need('sScore'), fmt(Math.floor(score)));
  setText(need('drawTag'), draw === 3 ? '3 CĂRȚI' : '1 CARTE');
  need<HTMLButtonElement>('btnUndo').disabled = !canUndo();
  need('btnAuto').hidden = !offersFinish();
}

function render(at?: 'once'): void {
  layCards(at);
  keys.settle();
  showFigures();
}

function startGame(): void {
  need('win').hidden = true;
  newGame();
  busy.dealing = true;
  dealCards(sound.deal, () => {
    busy.dealing = false;
    render();
    save();
  });
  showFigures();
}

function playMove(from: Source, to: PileId, quiet = false): void {
  const { turned, won, record } = play(from, to);
  render();
  if (!quiet) {
    if (to[0] === 'f') sound.found();
    else sound.place();
    if (turned) setTimeout(sound.flip, 120);
  }
  if (won) showWin(record);
}

function showWin(record: boolean): void {
  sound.win();
  celebrate();
  const { time, moves, score, bonus } = currentGame();
  setText(need('wTime'), clock(time));
  setText(need('wMoves'), fmt(moves));
  setText(need('wScore'), fmt(score));
  setText(need('wBonus'), bonus ? `include bonusul de timp: +${fmt(bonus)}` : '');
  setText(need('wRec'), record ? '★ RECORD NOU!' : `Recordul tău: ${fmt(stats.best)}`);
  const game = currentGame();
  setTimeout(() => {
    need('win').hidden = currentGame() !== game;
  }, 1600);
}

function draw(): void {
  if (blocked() || !canDraw(currentGame())) return;
  if (turnStock() === 'turned') {
    sound.flip();
    announce(nameOf(currentGame().waste.at(-1)!.c));
  } else sound.deal();
  render();
}

function stepBack(): void {
  if (!canUndo()) return;
  undo();
  sound.place();
  render();
}

function finish(): void {
  if (blocked()) return;
  busy.finishing = true;
  const game = currentGame();
  const timer = setInterval(() => {
    // Stops if the player has started another game meanwhile.
    const next = currentGame() === game && finishStep(game);
    if (next) {
      sound.place();
      playMove(next.from, next.to, true);
    }
    if (next && !game.won) return;
    clearInterval(timer);
    busy.finishing = false;
    showFigures();
  }, 110);
}

function markDraws(): void {
  for (const each of [1, 3])
    need(`ngDraw${each}`).setAttribute('aria-pressed', String(each === draws()));
}

function showRules(): void {
  setText(need('stBest'), fmt(stats.best));
  setText(need('stTime'), stats.bestTime ? clock(stats.bestTime) : '—');
  setText(need('stWins'), `${fmt(stats.wins)} / ${fmt(stats.games)}`);
  need('info').hidden = false;
}

const press = (id: string, act: () => void) => need(id).addEventListener('click', act);
const close = (id: string) => () => {
  need(id).hidden = true;
};

press('btnUndo', stepBack);
press('btnAuto', finish);
press('btnNew', () => {
  markDraws();
  need('newGame').hidden = false;
});
for (const each of [1, 3])
  press(`ngDraw${each}`, () => {
    chooseDraws(each);
    markDraws();
  });
press('ngClose', close('newGame'));
press('ngGo', () => {
  storeDraws();
  need('newGame').hidden = true;
  forget();
  startGame();
});
press('wClose', close('win'));
press('wAgain', startGame);
press('btnInfo', showRules);
press('infoClose', close('info'));
press('btnHome', () => {
  save();
  goHome();
});

/**
 * Whether the player has moved the focus with the Tab key. A button clicked with the mouse keeps
 * the focus, too, but then Space should draw a card instead of clicking the button again.
 */
let byKeys = false;
addEventListener('pointerdown', () => {
  byKeys = false;
});
addEventListener('keydown', event => {
  byKeys ||= event.key === 'Tab';
  if (event.defaultPrevented) return;
  const focused = (document.activeElement ?? document.body) as HTMLElement;
  if (focused.closest('input, textarea, [role=dialog]')) return;
  if ((event.ctrlKey || event.metaKey) && event.key.toLowerCase() === 'z') {
    event.preventDefault();
    stepBack();
  } else if (event.key === ' ') {
    const atTable = focused === document.body || need('table').contains(focused);
    if (byKeys && !atTable) return;
    event.preventDefault();
    if (!atTable) focused.blur();
    if (!event.repeat) draw();
  }
});
document.addEventListener('visibilitychange', () => {
  if (document.hidden) save();
  else resumeClock();
});
addEventListener('pagehide', save);

setInterval(() => {
  updateTime();
  setText(need('sTime'), clock(currentGame().time));
}, 500);
const showCredit = () => setText(need('credit'), fmt(VeskProfile.get().credit ?? 0));
setInterval(showCredit, 1500);
void VeskProfile.ready().then(showCredit);
VeskProfile.on('profile', showCredit);

ownSoundButton('vq_sol_snd');
if (isStored()) render('once');
else startGame();
