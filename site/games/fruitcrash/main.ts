/*
 * Starts the cascade slot game and connects its buttons and keys. Nothing runs until the profile
 * is ready, because the settings, credit and stored choices come from it. Handlers change the
 * shared game and player objects and then call paint to bring the controls up to date. Keys have
 * no actions of their own: each is translated into a button and forwarded to it, so both ways of
 * playing follow the same path. The spin itself runs in spin.ts, and game.phase shows whether one
 * is in progress.
 */
import './fruitcrash.css';
import { isTyping, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { forwardPress } from '../../base/noticed.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';
import { configure } from '../../screens/slots/config.ts';
import { showCredit, syncCredit } from '../../screens/slots/credit.ts';
import '../../screens/slots/home.ts';
import { emit } from '../../screens/slots/published-events.ts';
import { flipSound, loadSlotSounds, play } from '../../screens/slots/sounds.ts';
import { player } from '../../screens/slots/state.ts';
import { blurSymbols } from '../../screens/slots/symbols.ts';
import { theme } from '../../screens/slots/theme.ts';
import { showWin } from '../../screens/slots/win-roll.ts';
import { limitBet, restoreChoices, stepBet } from './bet.ts';
import { anyGrid, showGrid, showLastGrid } from './grid.ts';
import { openPayTable } from './pay-table.ts';
import { setAuto, spin } from './spin.ts';
import { game, totalBet } from './state.ts';
import { paint, startAction } from './view.ts';

const press = (id: string, act: (event: Event) => unknown): void =>
  need(id).addEventListener('click', event => void act(event));

/**
 * At either end of the allowed bets stepBet leaves the bet as it is.
 */
function changeBet(by: number): void {
  stepBet(by);
  play('insert_coin');
  paint();
}

function switchTurbo(): void {
  game.turbo = !game.turbo;
  player[`${theme.id}_turbo`] = game.turbo;
  VeskProfile.save();
  paint();
}

function wireControls(): void {
  // During auto play this button only stops it. Otherwise the press must pass startAction, which
  // spin.ts pauses briefly after a finished spin.
  press('btnStart', ({ timeStamp }) =>
    game.auto ? setAuto(false) : startAction.isNoticed(timeStamp) && spin(),
  );
  press('btnAuto', () => setAuto(!game.auto));
  press('btnTurbo', switchTurbo);
  press('betDn', () => changeBet(-1));
  press('betUp', () => changeBet(1));
  for (const id of ['btnSound', 'fcGear'])
    press(id, () => {
      flipSound();
      paint();
    });
  for (const id of ['btnInfo', 'fcInfo']) press(id, openPayTable);
  press('infoClose', () => {
    need('info').hidden = true;
  });
  press('btnHome', () => setAuto(false));
  addEventListener('keydown', event => {
    // A held key counts as one press, shortcuts stay with the browser, and letters typed into a
    // field must not press buttons.
    if (event.repeat || event.ctrlKey || event.metaKey || event.altKey || isTyping()) return;
    const target = buttonFor(event);
    if (!target) return;
    // Only keys that have a target lose their default action, such as Space scrolling the page.
    event.preventDefault();
    forwardPress(event, need(target));
  });
}

/**
 * Returns the id of the button that a key presses. While a window is open, keys only control that
 * window.
 */
function buttonFor({ key, code }: KeyboardEvent): string | undefined {
  const start = code === 'Space' || code === 'Enter';
  // The order of these checks decides who gets the key when several windows are open: the message
  // comes first, then the pay table, then the big win.
  if (!need('modal').hidden) return start || code === 'Escape' ? 'mBtn' : undefined;
  if (!need('info').hidden) return code === 'Escape' ? 'infoClose' : undefined;
  if (!need('bigwin').hidden) return start || code === 'Escape' ? 'bigwin' : undefined;
  // A focused button already reacts to Space and Enter itself; forwarding the key as well would
  // press a second button.
  if (start) return document.activeElement?.matches('button') ? undefined : 'btnStart';
  return { a: 'btnAuto', t: 'btnTurbo' }[key.toLowerCase()];
}

/**
 * Reads the values at the moment of the call, so callers get the current state and not the one at
 * start.
 */
const getState = () => ({
  credit: player.credit,
  level: player.level,
  bet: totalBet(),
  phase: game.phase,
  win: game.win,
  auto: game.auto,
});

function start(): void {
  configure(VeskProfile.settings());
  loadSlotSounds([
    'roll_music',
    'roll_stop_click',
    'win_sound',
    'line',
    'count_sound',
    'insert_coin',
  ]);
  blurSymbols();
  for (const id of ['pts', 'winVal']) fitLine(need(id));
  // The random grid fills the screen at once; the stored one replaces it when the reply arrives,
  // provided no spin has begun.
  showGrid(anyGrid());
  void showLastGrid();
  wireControls();
  // The stored bet must be restored before it is limited, since it may be higher than the player's
  // level allows now.
  restoreChoices();
  limitBet();
  showCredit(player.credit);
  showWin(0);
  paint();
  VeskProfile.on('profile', () => {
    // During a spin the display shows the credit without the stake, and syncing it then could
    // reveal the result before the animation ends.
    if (game.phase !== 'idle') return;
    syncCredit();
    paint();
  });
  scope.VeskGame = { theme: theme.id, getState };
  emit('ready', { theme: theme.id });
}

void VeskProfile.ready().then(start);
