import { byId, el, need } from '../../base/dom.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
import { setInRound } from '../../base/round.ts';
import { fmt, setText } from '../../base/text.ts';
import { showSound } from '../../player/sound-switch.ts';
import { config } from './config.ts';
import { showLevel } from './level-plate.ts';
import { paintMarkers } from './lines.ts';
import { reels } from './reels.ts';
import { bestBet, maxLines } from './stake.ts';
import { S, totalBet } from './state.ts';
import { theme } from './theme.ts';
import { rolling, showWin } from './win-roll.ts';

// Updates displays and controls from the game's state; called after nearly every change.

const button = (id: string) => need<HTMLButtonElement>(id);

const stage = need('stage');
const startButton = button('btnStart');
const autoButton = button('btnAuto');

/** Whether a win is displayed that the player may collect or gamble. */
export const winWaits = (): boolean => S.phase === 'showing' && S.win > 0 && !S.inFS;

export const canHold = (): boolean => S.holdAllowed && S.phase === 'idle' && !S.auto && !S.inFS;

export function showState(): void {
  showStake();
  showWon();
  showButtons();
  showLevel();
  showFreeSpins();
  showJackpots();
  paintMarkers();
  reels.forEach(({ box }, reel) => {
    box.classList.toggle('held', S.held[reel]);
    box.classList.toggle('holdable', canHold());
  });
  stage.classList.toggle('winmode', winWaits() && !S.auto);
  setInRound(S.phase !== 'idle' || S.auto || S.inFS || S.uncredited > 0);
}

function showStake(): void {
  const { lines, bet } = S;
  const most = maxLines();
  setText(need('linesVal'), lines);
  setText(need('betVal'), bet);
  setText(need('maxVal'), most * bestBet(most));
  setText(need('totalBet'), fmt(totalBet()));

  const busy = S.phase !== 'idle' || S.auto || S.inFS;
  button('linesDn').disabled = busy || lines <= 1;
  button('linesUp').disabled = busy || lines >= most;
  button('betDn').disabled = busy || bet <= config.bets[0];
  button('betUp').disabled = busy || bet >= bestBet(lines);
  button('btnMax').disabled = busy;
}

function showWon(): void {
  const amount = S.inFS ? S.fsWin : S.win;
  if (amount === 0 || !rolling()) showWin(amount);
  document.querySelector('.box.win')?.classList.toggle('on', amount > 0);
  button('btnDouble').hidden = !winWaits();
  button('btnMax').hidden = winWaits();
}

function startLabel(): string {
  const { start, stop, collect, auto } = theme.labels ?? {};
  if (S.auto) return auto || 'AUTO';
  if (S.phase === 'spinning') return stop || 'STOP';
  if (S.phase === 'showing' && !S.inFS) return collect || 'COLECTEAZĂ';
  return start || 'START';
}

export const startAction = followAction();
let spinning = false;

function followStart(): void {
  const hasEnded = spinning && S.phase !== 'spinning';
  spinning = S.phase === 'spinning';
  // After a spin, START ignores presses only for the short time in which they may have been meant
  // for STOP, so that fast play is possible.
  startAction.changeTo(`${S.phase} ${S.auto}`, hasEnded ? REACTION_MS : undefined);
}

function showButtons(): void {
  followStart();
  const locked = S.phase === 'gamble' || (S.inFS && !S.auto);
  autoButton.classList.toggle('on', S.auto);
  autoButton.disabled = locked;
  startButton.classList.toggle('busy', S.phase === 'spinning');
  startButton.classList.toggle('collect', S.phase === 'showing' && !S.auto && !S.inFS);
  startButton.classList.toggle('auto', S.auto);
  startButton.disabled = locked && S.phase !== 'spinning';
  setText(need('startTxt'), startLabel());
  showSound(button('btnSound'));
}

function showFreeSpins(): void {
  const banner = need('fsBanner');
  banner.hidden = !S.inFS;
  if (!S.inFS) return;
  const rising = `×${Math.min(theme.fsMaxMult ?? 5, S.fsCount + 1)}`;
  const fixed = config.freeSpinMultiplier;
  banner.replaceChildren(
    `ROTIRI GRATUITE ${S.fsTotal - S.fsLeft}/${S.fsTotal}`,
    ...(theme.fsProgressive ? [el('b', { class: 'mult' }, rising)] : []),
    !theme.fsProgressive && fixed > 1 ? ` · CÂȘTIGURI ×${fixed}` : '',
    ` · CÂȘTIG ${fmt(S.fsWin)}`,
  );
}

function showJackpots(): void {
  const stake = S.inFS ? (S.fsLines || S.lines) * (S.fsBet || S.bet) : totalBet();
  for (const amount of byId('jpBoard')?.querySelectorAll<HTMLElement>('[data-x]') ?? [])
    setText(amount, fmt(Number(amount.dataset.x) * stake));
}
