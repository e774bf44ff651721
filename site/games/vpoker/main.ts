import '../../base/dome.css';
import '../../base/game-windows.css';
import '../../house/video-poker/machine.css';
import '../../gamble/effects.ts';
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
import { type Bets, betChoice } from '../../house/bets.ts';
import { rulesWindow } from '../../house/buttons.ts';
import { houseGame } from '../../house/game.ts';
import { gameKeys } from '../../house/keys.ts';
import { bigWin } from '../../house/video-poker/big-win.ts';
import { handRow, loadCards, someCards } from '../../house/video-poker/cards.ts';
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
  jackpot: 0,
};

const prof = VeskProfile.get();
const row = handRow(need('hand'), toggleHold);
const table = payTable(need('paytable'));
const message = need('msg');
const button = (id: string) => need<HTMLButtonElement>(id);
let cfg: Opening['cfg'];
let bets: Bets;
let autoHold = device.read('veskora_vp_auto') !== '0';

const house = houseGame({
  actions: () => VeskProfile.vpoker(),
  resume,
  wire,
  refresh,
  errorMs: [2400, 2400],
  otherwise: 'Eroare',
});
const { act, showCredit } = house;

const gamble = pyramidGamble({
  state: S,
  house,
  say: text => setText(message, text),
  refresh,
  collect,
  half,
  ended: clearMarks,
});

const name = (value: number): string => HANDS[value].name;
const say = (text: string): void => setText(message, text);

function showJackpot(amount: number): void {
  S.jackpot = amount;
  setText(need('jackpot'), fmt(amount));
}

function clearMarks(): void {
  row.mark();
  table.mark();
}

function refresh(): void {
  const { phase, win } = S;
  const { busy } = house;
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
  if (S.phase !== 'dealt' || house.busy) return;
  S.held[place] = !S.held[place];
  sound('hold');
  row.hold(S.held);
}

async function deal(): Promise<void> {
  if (!house.affords(bets.chosen)) return;
  await act(async game => {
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
  act(async game => {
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
  await act(async game => {
    const { credited } = await game.collect();
    gamble.close();
    sound('count');
    Object.assign(S, { win: 0, phase: 'idle' });
    showCredit(500);
    say(`Ai încasat ${fmt(credited)}. Apasă DEAL pentru o mână nouă`);
    clearMarks();
  });
}

async function half(): Promise<void> {
  if (S.win < 2) return;
  await act(async game => {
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
function resume({ cfg: settings, session, jackpot }: Opening): void {
  cfg = settings;
  bets ??= betChoice('veskora_vp_bet', cfg.bets);
  gamble.steps(cfg.maxGambleSteps ?? 5);
  scope.GambleHint?.set(session.hint);
  clearMarks();
  const { phase, hand, win, value, bet } = session;
  const same = phase === 'dealt' && S.phase === phase && `${hand}` === `${S.hand}`;
  // After the draw they only tell which cards had been kept.
  const held = phase === 'dealt' ? [...session.held] : [...NONE];
  Object.assign(S, { phase, win, value, bet, held: same ? S.held : held });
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
  showJackpot(jackpot);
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

function wire({ last }: Opening): void {
  if (last) setText(need('jpNote'), `Ultimul jackpot: ${last.name} · ${fmt(last.amount)}`);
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
  gameKeys({
    press: () => void (!house.busy && press()),
    other(key) {
      if (key >= '1' && key <= '5') toggleHold(Number(key) - 1);
      else if (S.phase === 'win') gamble.key(key);
    },
  });
  VeskProfile.on('vpJackpot', ({ name: winner, amount }) =>
    toast(`${winner} a câștigat JACKPOTUL: ${fmt(amount)}!`, 5000),
  );
  if (VeskProfile.mode === 'remote') setInterval(followJackpot, 15_000);
}

function followJackpot(): void {
  if (house.busy || document.hidden) return;
  VeskProfile.vpoker()
    .state()
    .then(
      (state: Opening) => !house.busy && showJackpot(state.jackpot),
      () => {},
    );
}

loadMachineSounds();
loadCards(['back', 'back_black']);
setText(need('lvlTxt'), 'Video poker cu Joker');
void house.start();
