import '../../base/dome.css';
import '../../base/game-windows.css';
import '../../house/video-poker/machine.css';
import '../../slots/gamble/effects.ts';
import './vpoker.css';
import '../../shell/topbar.css';
import { HANDS, winMask } from '../../../logic/house/joker-hands.ts';
import type { DealReply, DrawReply, VideoPokerSession } from '../../../logic/house/video-poker.ts';
import { VeskProfile } from '../../account/profile.ts';
import { need } from '../../base/dom.ts';
import { countUp, wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { homeButton, rulesWindow, soundButton } from '../../house/buttons.ts';
import { type Bets, betChoice } from '../../house/video-poker/bets.ts';
import { bigWin } from '../../house/video-poker/big-win.ts';
import { handRow, loadCards, someCards } from '../../house/video-poker/cards.ts';
import { machineKeys } from '../../house/video-poker/keys.ts';
import { loadMachineSounds, sound } from '../../house/video-poker/sounds.ts';
import { pyramidGamble } from './gamble.ts';
import { payTable } from './pays.ts';

interface Opening {
  session: Omit<VideoPokerSession, 'deck' | 'hand_v' | 'gNext'> & { value: number; hint: unknown };
  cfg: { pays: number[]; bets: number[]; maxGambleSteps?: number };
  jackpot: number;
  last: { name: string; amount: number } | null;
}

const NONE = [false, false, false, false, false];

/** What stands on the screen; replies alone change it. */
const S = {
  phase: 'idle' as VideoPokerSession['phase'],
  hand: [] as number[],
  held: [...NONE],
  bet: 0,
  win: 0,
  value: -1,
  busy: false,
  jackpot: 0,
};

const prof = VeskProfile.get();
const row = handRow(need('hand'), toggleHold);
const table = payTable(need('paytable'));
const message = need('msg');
const button = (id: string) => need<HTMLButtonElement>(id);
let game: ReturnType<typeof VeskProfile.vpoker>;
let cfg: Opening['cfg'];
let bets: Bets;
let autoHold = device.read('veskora_vp_auto') !== '0';
let open = false;

const gamble = pyramidGamble({
  state: S,
  act,
  guess: red => game.gamble(red),
  say: text => setText(message, text),
  refresh,
  collect,
  half,
  ended: clearMarks,
  showCredit,
});

const name = (value: number): string => HANDS[value].name;
const say = (text: string): void => setText(message, text);

/** Runs one action of the player at a time; what is refused leaves the screen as it was. */
async function act(deed: () => Promise<void>): Promise<void> {
  if (S.busy || !open) return;
  S.busy = true;
  refresh();
  try {
    await deed();
  } catch (error) {
    const { code, message: text } = error as { code?: string; message?: string };
    toast(text || 'Eroare');
    // The server acted, but its answer got lost: go on from where it really stands.
    if (['dealt', 'not_dealt', 'no_win'].includes(code ?? '')) {
      await resume().catch(() => {});
      void VeskProfile.refresh(true);
    }
  }
  S.busy = false;
  refresh();
}

function showCredit(): void {
  // A collect may still be counting towards the credit of before.
  void countUp(need('credit'), prof.credit, prof.credit, 0);
}

function showJackpot(amount: number): void {
  S.jackpot = amount;
  setText(need('jackpot'), fmt(amount));
}

function clearMarks(): void {
  row.mark();
  table.mark();
}

function refresh(): void {
  const { phase, busy, win } = S;
  const allowed = bets.allowed();
  const idle = phase === 'idle' && !busy;
  const stake = phase === 'idle' ? bets.chosen : S.bet;
  setText(need('bet'), fmt(stake));
  setText(need('lvlTxt'), `Nivel ${prof.level} · pariu maxim ${fmt(allowed.at(-1) ?? 0)}`);
  setText(need('win'), fmt(win));
  need('winBox').classList.toggle('won', win > 0);
  table.show(cfg.pays, stake);
  row.hold(S.held);

  button('betMinus').disabled = !idle || bets.next(-1) === undefined;
  button('betPlus').disabled = !idle || bets.next(1) === undefined;
  button('betMax').disabled = !idle || allowed.length === 0 || bets.chosen === allowed.at(-1);
  const auto = button('btnAuto');
  auto.hidden = phase === 'win';
  auto.setAttribute('aria-pressed', String(autoHold));
  button('btnGamble').hidden = phase !== 'win' || gamble.isOpen();
  button('btnGamble').disabled = busy;
  button('btnHalf').hidden = phase !== 'win' || win < 2;
  button('btnHalf').disabled = busy;
  const deal = button('btnDeal');
  deal.disabled = busy;
  deal.dataset.phase = phase;
  setText(need('dealTxt'), { idle: 'DEAL', dealt: 'DRAW', win: 'ÎNCASEAZĂ' }[phase]);
  gamble.refresh();
}

function toggleHold(place: number): void {
  if (S.phase !== 'dealt' || S.busy) return;
  S.held[place] = !S.held[place];
  sound('hold');
  row.hold(S.held);
}

async function deal(): Promise<void> {
  if (bets.chosen > prof.credit) return toast('Credit insuficient');
  await act(async () => {
    clearMarks();
    const reply: DealReply & { jackpotNow?: number } = await game.deal(bets.chosen);
    sound('coin');
    const held = autoHold ? [...reply.suggest] : [...NONE];
    const { hand, bet, value } = reply;
    Object.assign(S, { phase: 'dealt', hand, bet, value, held, win: 0 });
    showJackpot(reply.jackpotNow ?? reply.jackpot);
    showCredit();
    row.hold(held);
    row.cover([0, 1, 2, 3, 4]);
    await row.reveal(hand, [0, 1, 2, 3, 4], 90, () => sound('flip'));
    if (value >= 0) {
      table.mark('maybe', value);
      say(`Ai ${name(value)}! Ține cărțile și apasă DRAW`);
    } else if (autoHold) say('AUTO HOLD a ales cărțile. Schimbă-le dacă vrei, apoi DRAW');
    else say('Atinge cărțile pe care le ții, apoi apasă DRAW');
    const { levelUp } = reply;
    if (levelUp) toast(`NIVEL ${levelUp.level}! +${fmt(levelUp.bonus)} credite`, 3500);
  });
}

const draw = (): Promise<void> =>
  act(async () => {
    table.mark();
    const reply: DrawReply = await game.draw(S.held);
    scope.GambleHint?.set(reply.hint);
    const changed = [0, 1, 2, 3, 4].filter(place => !S.held[place]);
    const { phase, hand, value, win, jackpot } = reply;
    row.cover(changed);
    Object.assign(S, { phase, hand, value, win, held: [...NONE] });
    gamble.restart();
    row.hold(S.held);
    await row.reveal(hand, changed, 140, () => sound('flip'));
    await wait(150);
    showJackpot(reply.jackpotNow);
    if (win <= 0) {
      say('Nicio combinație. Apasă DEAL pentru o mână nouă');
      row.mark(NONE);
      return;
    }
    table.mark('hit', value);
    row.mark(reply.mask);
    if (jackpot > 0) {
      need('jpBox').classList.add('hot');
      setTimeout(() => need('jpBox').classList.remove('hot'), 6000);
      bigWin('JACKPOT!', win);
    } else if (win >= 25 * reply.bet) bigWin(name(value).toLocaleUpperCase('ro'), win);
    sound('win');
    say(`${name(value)}: ai câștigat ${fmt(win)}! Încasezi sau dublezi?`);
    await countUp(need('win'), 0, win, 600);
  });

async function collect(): Promise<void> {
  if (S.win <= 0) return;
  await act(async () => {
    const before = prof.credit;
    const { credited } = await game.collect();
    gamble.close();
    sound('count');
    Object.assign(S, { win: 0, phase: 'idle' });
    void countUp(need('credit'), before, prof.credit, 500);
    say(`Ai încasat ${fmt(credited)}. Apasă DEAL pentru o mână nouă`);
    clearMarks();
  });
}

async function half(): Promise<void> {
  if (S.win < 2) return;
  await act(async () => {
    const reply = await game.half();
    scope.GambleHint?.set(reply.hint);
    S.win = reply.win;
    showCredit();
    sound('count');
    say(`Ai încasat ${fmt(reply.credited)}. Mai joci cu ${fmt(reply.win)}`);
    gamble.rebase();
  });
}

/** Shows the round that the account has open. */
async function resume(): Promise<Opening> {
  const state: Opening = await game.state();
  const { session } = state;
  cfg = state.cfg;
  scope.GambleHint?.set(session.hint);
  clearMarks();
  const { phase, hand, win, value, bet } = session;
  // After the draw they only tell which cards had been kept.
  const held = phase === 'dealt' ? [...session.held] : [...NONE];
  Object.assign(S, { phase, win, value, bet, held });
  if (phase === 'idle' || !hand) {
    S.hand = hand ?? someCards();
    say('Alege pariul și apasă DEAL');
  } else {
    S.hand = hand;
    gamble.restart(session.gStep, session.gHist);
    gamble.rebase();
  }
  if (phase !== 'win') gamble.close();
  row.show(S.hand);
  if (phase === 'win') {
    table.mark('hit', value);
    row.mark(winMask(S.hand, value));
    say(`Ai de încasat ${fmt(win)}. Încasezi sau dublezi?`);
  } else if (phase === 'dealt') say('Mâna ta te așteaptă: alege cărțile și apasă DRAW');
  showJackpot(state.jackpot);
  showCredit();
  return state;
}

function press(): void {
  if (S.phase === 'dealt') void draw();
  else if (S.phase === 'win') void collect();
  else void deal();
}

function chooseBet(bet: number | undefined, effect: 'hold' | 'coin'): void {
  bets.choose(bet);
  sound(effect);
  refresh();
}

function wire(): void {
  const click = (id: string, run: () => void) => button(id).addEventListener('click', run);
  click('btnDeal', press);
  click('betMinus', () => chooseBet(bets.next(-1), 'hold'));
  click('betPlus', () => chooseBet(bets.next(1), 'hold'));
  click('betMax', () => chooseBet(bets.allowed().at(-1), 'coin'));
  click('btnHalf', half);
  click('btnGamble', gamble.open);
  click('btnAuto', () => {
    autoHold = !autoHold;
    device.write('veskora_vp_auto', autoHold ? '1' : '0');
    toast(
      autoHold
        ? 'AUTO HOLD pornit: aparatul îți propune cărțile'
        : 'AUTO HOLD oprit: alegi tu cărțile',
    );
    refresh();
  });
  rulesWindow();
  machineKeys({
    press: () => void (!S.busy && press()),
    toggle: toggleHold,
    other: key => void (S.phase === 'win' && gamble.key(key)),
  });
  VeskProfile.on('profile', () => {
    showCredit();
    refresh();
  });
  VeskProfile.on('vpJackpot', ({ name: winner, amount }) =>
    toast(`${winner} a câștigat JACKPOTUL: ${fmt(amount)}!`, 5000),
  );
}

async function start(): Promise<void> {
  loadMachineSounds();
  soundButton();
  homeButton();
  loadCards(['back', 'back_black']);
  game = VeskProfile.vpoker();
  const { last } = await resume();
  bets = betChoice('veskora_vp_bet', cfg.bets);
  if (last) setText(need('jpNote'), `Ultimul jackpot: ${last.name} · ${fmt(last.amount)}`);
  gamble.steps(cfg.maxGambleSteps ?? 5);
  open = true;
  wire();
  refresh();
  if (VeskProfile.mode === 'remote')
    setInterval(() => {
      if (S.busy || document.hidden) return;
      game.state().then(
        (state: Opening) => !S.busy && showJackpot(state.jackpot),
        () => {},
      );
    }, 15_000);
}

setText(need('lvlTxt'), 'Video poker cu Joker');
VeskProfile.ready()
  .then(start)
  .catch(error => toast(error?.message || 'Nu mă pot conecta la server.'));
