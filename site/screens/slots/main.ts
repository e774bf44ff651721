/*
 * Starts the slot machine and connects its parts. Once the player's profile is ready, the settings
 * are applied, the reels and markers are built, the controls are wired and the stake is restored.
 * After that, clicks and profile events drive the game through the shared S and player, and
 * showState() brings the page in line with them. An embedding page can follow the game through
 * scope.VeskGame and the emitted events.
 */
import { createEngine } from '../../../logic/slots/engine.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';
import { buildBubbles } from './bubbles.ts';
import { config, configure } from './config.ts';
import { showCredit, syncCredit } from './credit.ts';
import { emit, on } from './published-events.ts';
import '../gamble/effects.ts';
import { gambleCollect, gambleHalf, guess } from './gamble/overlay.ts';
import { startGamble } from './gamble/start.ts';
import { resume } from './game-flow.ts';
import { pressReel } from './hold.ts';
import './home.ts';
import { wireKeyboard } from './keyboard.ts';
import { buildMarkers, flashLines } from './lines.ts';
import { hint, msg } from './message.ts';
import { openPayTable } from './pay-table.ts';
import { buildReels, showGrid } from './reels.ts';
import { flipSound, loadSlotSounds, play } from './sounds.ts';
import { restoreStake, setMaxStake, stepBet, stepLines } from './stake.ts';
import { autoTap, wireStart } from './start-button.ts';
import { player, S } from './state.ts';
import { blurSymbols } from './symbols.ts';
import { theme } from './theme.ts';
import { showState } from './view.ts';

/**
 * The wrapper keeps the click event away from the action and drops its result.
 */
const press = (id: string, act: () => unknown): void =>
  need(id).addEventListener('click', () => void act());

/**
 * Plays a sound after the stake has changed. If the number of lines has changed, it also shows
 * them.
 */
function stakeChanged(linesToo: boolean): void {
  play('insert_coin', true);
  if (linesToo) flashLines();
  showState();
}

function wireControls(): void {
  // The step functions return a falsy value when nothing has changed; then there is no sound and
  // no redraw.
  press('linesDn', () => stepLines(-1) && stakeChanged(true));
  press('linesUp', () => stepLines(1) && stakeChanged(true));
  press('betDn', () => stepBet(-1) && stakeChanged(false));
  press('betUp', () => stepBet(1) && stakeChanged(false));
  press('btnMax', () => {
    setMaxStake();
    stakeChanged(true);
  });
  press('btnAuto', autoTap);
  press('btnDouble', startGamble);
  press('gRed', () => guess(true));
  press('gBlack', () => guess(false));
  press('gHalf', gambleHalf);
  press('gCollect', gambleCollect);
  press('btnInfo', openPayTable);
  press('infoClose', () => {
    need('info').hidden = true;
  });
  press('btnSound', () => {
    flipSound();
    showState();
  });
  wireStart();
  wireKeyboard();
}

/**
 * Builds a new object on each call, so a caller gets the values of that moment and can't change
 * the game through it.
 */
const getState = () => ({
  credit: player.credit,
  level: player.level,
  lines: S.lines,
  bet: S.bet,
  phase: S.phase,
  win: S.win,
  auto: S.auto,
  freeSpins: S.fsLeft,
});

declare module '../../base/scope.ts' {
  interface PageScope {
    /** Interface for an embedding page or a wrapping app. */
    VeskGame?: { theme: string; config?: typeof config; getState(): object; on?: typeof on };
  }
}

function start(): void {
  // The settings come first, before the stake is restored and the controls are shown.
  configure(VeskProfile.settings());
  // Gives the reels symbols to show before the first spin; only the grid is used here.
  S.grid = createEngine(theme).spin();
  loadSlotSounds([
    'roll_music',
    'roll_stop_click',
    'win_sound',
    'line',
    'count_sound',
    'insert_coin',
    'redblack',
  ]);
  buildReels(pressReel);
  showGrid(S.grid);
  blurSymbols();
  buildMarkers();
  buildBubbles();
  wireControls();
  for (const line of [need('msg'), need('btnDouble').querySelector('span')!]) fitLine(line);
  scope.VeskGame = { theme: theme.id, config, getState, on };
  restoreStake();
  showCredit(player.credit);
  hint('Apasă START. Ține apăsat 3 secunde pentru AUTO.');
  showState();

  // A profile can change in the middle of a spin or gamble. The credit is then left alone, so that
  // the display doesn't run ahead of the game, but a message is still shown.
  VeskProfile.on('profile', event => {
    if (S.phase === 'idle' || S.phase === 'showing') {
      syncCredit();
      showState();
    }
    if (event.message) msg(event.message, true);
  });
  // Not awaited: 'ready' goes out without waiting for a resumed game to finish.
  void resume();
  emit('ready', { credit: player.credit, level: player.level });
}

void VeskProfile.ready().then(start);
