import '../../base/scene.css';
import './pinball.css';
import { WALLS } from '../../../logic/pinball/field.ts';
import { DT, launch, pullPlunger, step } from '../../../logic/pinball/physics.ts';
import { newGame } from '../../../logic/pinball/rules.ts';
import { need } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS } from '../../base/noticed.ts';
import { trackStake } from '../../base/pending-stakes.ts';
import { retryUntilSuccess } from '../../base/retry.ts';
import { scope } from '../../base/scope.ts';
import { audio } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { ApiError } from '../../player/rest.ts';
import { ownSoundButton } from '../../screens/house/top-bar.ts';
import { ageFloatingTexts, say } from './big-message.ts';
import { draw } from './draw.ts';
import { switchVibration } from './effects.ts';
import { showEvent, slingFlash } from './events.ts';
import { fitToWindow } from './fit.ts';
import { listenToControls } from './input.ts';
import { askBeforeLosingGame } from './leaving.ts';
import { credit, showPanels, showRanking, showRankingNote, showScore } from './panels.ts';
import { page, running, table } from './state.ts';

const LONGEST_FRAME = 0.05;

let last: number | undefined;
let clock = 0;
/** Frame time in seconds that was too short for another physics step; the next frame uses it. */
let unsimulated = 0;

/**
 * Advances the game to the present time and draws it. After a stall, the game continues where it
 * stopped.
 */
function frame(now: number): void {
  const seconds = Math.min(LONGEST_FRAME, (now - (last ?? now)) / 1000);
  last = now;
  clock += seconds;
  pullPlunger(table, seconds);
  for (unsimulated += seconds; unsimulated >= DT; unsimulated -= DT) step(table, DT);
  for (const id of ['slingL', 'slingR'] as const) slingFlash[id] -= seconds;
  ageFloatingTexts(seconds);
  showEvents();
  showScore();
  draw(clock, unsimulated);
  requestAnimationFrame(frame);
}

function showEvents(): void {
  const events = table.ev.splice(0);
  for (const event of events)
    if (event.t === 'over') void gameOver();
    else showEvent(event);
  if (events.length) showPanels();
}

async function play(): Promise<void> {
  if (page.busy || running()) return;
  page.busy = true;
  audio(); // browsers enable sound only during a user action such as this click
  showPanels();
  const { stake } = page;
  try {
    const { gid, levelUp } = await trackStake(VeskProfile.pinball().start(stake));
    need('over').hidden = true;
    newGame(table, stake, gid);
    if (levelUp)
      setTimeout(() => say(`NIVELUL ${levelUp.level}`, `Bonus +${fmt(levelUp.bonus)}`, 2200), 2000);
  } catch (error) {
    say('NU SE POATE JUCA', (error as Error).message || 'Încearcă din nou.', 2600);
  }
  page.busy = false;
  showPanels();
}

/**
 * Players still tap for the flippers when the last ball is lost; that must not buy another game.
 */
const LAST_TAPS_MS = 1500;
/**
 * Time of the last press. The button for another game has the attribute `data-quick`; without it,
 * quick presses on the button would be filtered out before they arrive here.
 */
let lastTap = 0;
addEventListener('pointerdown', ({ timeStamp }) => {
  lastTap = timeStamp;
});

/** Enables the button for another game once the player has stopped tapping. */
function enableAfterTaps(again: HTMLButtonElement): void {
  const rest = lastTap + DOUBLE_CLICK_MS - performance.now();
  if (rest > 0) setTimeout(enableAfterTaps, rest, again);
  else again.disabled = false;
}

async function gameOver(): Promise<void> {
  const { gid, score } = table.S!;
  const again = need<HTMLButtonElement>('overAgain');
  again.disabled = true;
  setTimeout(enableAfterTaps, LAST_TAPS_MS, again);
  const before = page.best;
  setText(need('overScore'), fmt(score));
  setText(need('overBest'), '');
  need('over').hidden = false;
  try {
    // Opening another page would cancel a request that isn't sent yet, so leaving waits for the reply.
    const reply = await trackStake(VeskProfile.pinball().end(gid, score));
    page.best = Math.max(page.best, reply.best);
    showRanking(reply);
    // `before` may be outdated, so a record must also reach the server's best score.
    const record = score > 0 && score > before && score >= reply.best;
    setText(need('overBest'), record ? 'RECORD NOU!' : `Recordul tău: ${fmt(page.best)}`);
    if (reply.me) setText(need('overRank'), `Locul ${reply.me.rank} în clasamentul săptămânii`);
  } catch (error) {
    const { code, message } = error as ApiError;
    setText(need('overBest'), code === 'score' ? message : 'Scorul nu s-a putut salva.');
  }
  showPanels();
}

async function start(): Promise<void> {
  await VeskProfile.ready();
  page.open = true;
  showPanels();
  const { best, stakes, ...standings } = await retryUntilSuccess(
    VeskProfile.pinball().state,
    error => showRankingNote((error as Error).message || 'Clasamentul nu e disponibil.'),
  );
  page.best = Math.max(page.best, best ?? 0);
  if (stakes?.length) page.stakes = stakes;
  if (!page.stakes.includes(page.stake)) page.stake = page.stakes[1] ?? page.stakes[0];
  showRanking(standings);
  showPanels();
}

const press = (id: string, act: () => void) => need(id).addEventListener('click', act);
const opens =
  (id: string, on = true) =>
  () => {
    need(id).hidden = !on;
  };

press('btnPlay', () => void play());
press('overAgain', () => void play());
press('overClose', opens('over', false));
press('btnInfo', opens('info'));
press('infoClose', opens('info', false));
press('btnHap', () => {
  switchVibration();
  showPanels();
});

askBeforeLosingGame();
ownSoundButton('vq_pinball_snd');
fitToWindow();
listenToControls();
showPanels();
setInterval(credit, 1500);
requestAnimationFrame(frame);
start().catch(() => {}); // on failure, an error screen already covers the page

/** For end-to-end tests: the table's state and the functions that advance the game. */
const __pinball = {
  get S() {
    return table.S;
  },
  keys: table.keys,
  FL: table.FL,
  bumpers: table.bumpers,
  targets: table.targets,
  segs: WALLS,
  say,
  launch: () => launch(table),
  newGame: (stake: number, gid: string) => newGame(table, stake, gid),
  step: (dt: number) => step(table, dt),
};
declare module '../../base/scope.ts' {
  interface PageScope {
    __pinball?: typeof __pinball;
  }
}
scope.__pinball = __pinball;
