import '../../base/scene.css';
import '../../base/dome.css';
import '../../screens/casino/casino.css';
import '../../screens/dice/dice.css';
import '../../screens/dice/board.css';
import './sicbo.css';
import {
  SicBo,
  type SicBoConfig,
  type SicBoReply,
  type SicBoRoll,
  type Throw,
} from '../../../logic/house/sicbo.ts';
import type { Reply } from '../../../logic/portal/calls.ts';
import { el, markup, need } from '../../base/dom.ts';
import { restartAnimation, wait } from '../../base/motion.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { loadSounds, playSound, tableSound } from '../../base/sound.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { DICE_CHIPS } from '../../screens/cards/chips.ts';
import { Bets } from '../../screens/casino/bets.ts';
import { chipRack } from '../../screens/casino/chip-rack.ts';
import { hideBanner, showBanner } from '../../screens/dice/banner.ts';
import { holdCredit, refusalText, shownCredit } from '../../screens/dice/credit.ts';
import { ivorySVG } from '../../screens/dice/flat.ts';
import { spotChips } from '../../screens/dice/spots.ts';
import { houseGame } from '../../screens/house/game.ts';
import { gameKeys } from '../../screens/house/keys.ts';
import { board } from './markup.ts';
import { mark, rollDice, shake, showDice } from './shaker.ts';

type Opening = Reply<'GET /api/sicbo/state'>;

const CHIP = 'veskora_sicbo_chip';
const CHEER = 'games/roulette/assets/snd/iuhu.mp3';
const SHAKE_MS = 900;

let cfg: SicBoConfig;
let phase: 'bet' | 'result' = 'bet';
let last: Record<string, number> = {};
let hist: Throw[] = [];

const button = (id: string) => need<HTMLButtonElement>(id);
const house = houseGame({
  actions: () => VeskProfile.sicbo(),
  resume,
  wire,
  refresh,
  smallestStake: () => cfg.minBet,
  credit: shownCredit,
});
const bets = new Bets(refresh);
const chips = spotChips(need('board'));
const rack = chipRack(
  () => device.write(CHIP, String(rack.chosen)),
  DICE_CHIPS,
  value => `Jeton de ${value}`,
);

const sumOf = (dice: number[]): number => dice.reduce((sum, each) => sum + each, 0);
const isTriple = (dice: number[]): boolean => dice.every(each => each === dice[0]);
const say = (text: string): void => setText(need('msg'), text);

function showWin(amount: number): void {
  setText(need('myWin'), fmt(amount));
  need('myWin').classList.toggle('lit', amount > 0);
}

function refresh(): void {
  const open = !house.busy;
  const { total } = bets;
  // After a throw, the chips stay as they are: they show what each bet has won or lost.
  if (phase === 'bet') chips.show(bets.map);
  setText(need('myTotal'), fmt(total));
  button('bUndo').disabled = !open || phase !== 'bet' || !bets.canUndo;
  button('bClear').disabled = !open || total === 0;
  button('bDouble').disabled = !open || total === 0;
  const repeats = Object.keys(last).length > 0 && (phase === 'result' || total === 0);
  button('bRepeat').disabled = !open || !repeats;
  button('btnSpin').disabled = !open || total === 0;
}

function clearMarks(): void {
  mark(false);
  hideBanner();
  chips.clear();
}

/**
 * Clears the result of the last throw before the player places new bets. `keep`: the last bets
 * stay, so that they can be doubled.
 */
function freshBet(keep = false): void {
  if (phase !== 'result') return;
  phase = 'bet';
  bets.replace(keep ? bets.map : {});
  clearMarks();
  showWin(0);
}

function refusal(key: string, chip: number): string | undefined {
  if ((bets.map[key] ?? 0) + chip > cfg.maxSpot) return `Maximum ${fmt(cfg.maxSpot)} pe o căsuță`;
  if (bets.total + chip > cfg.maxTotal) return `Miza totală maximă este ${fmt(cfg.maxTotal)}`;
  const left = VeskProfile.get().credit - bets.total;
  return chip > left ? refusalText(left) : undefined;
}

function placeChip(key: string): void {
  const chip = rack.chosen;
  if (house.busy || !chip) return;
  freshBet();
  const no = refusal(key, chip);
  if (no) return toast(no, 2200);
  tableSound('chip');
  bets.add([[key, chip]]);
}

function double(): void {
  freshBet(true);
  const { map, total } = bets;
  if (Object.values(map).some(stake => 2 * stake > cfg.maxSpot))
    return toast(`Maximum ${fmt(cfg.maxSpot)} pe o căsuță`, 2200);
  if (2 * total > cfg.maxTotal) return toast(`Miza totală maximă este ${fmt(cfg.maxTotal)}`, 2200);
  if (!house.canAfford(2 * total)) return;
  tableSound('chip');
  bets.double();
}

function repeat(): void {
  freshBet();
  if (!house.canAfford(Object.values(last).reduce((sum, stake) => sum + stake, 0))) return;
  tableSound('chip');
  bets.repeat(last);
}

function roll(event: Event): void {
  if (!house.isReady(event)) return;
  if (bets.total === 0) return toast('Pune jetoane pe masă', 2200);
  if (!house.canAfford(bets.total)) return;
  void house.act(async calls => {
    clearMarks();
    phase = 'bet';
    chips.show(bets.map);
    showWin(0);
    say('Zarurile se agită…');
    const lift = shake();
    try {
      holdCredit(VeskProfile.get().credit - bets.total);
      house.showCredit();
      const [reply] = await Promise.all([calls.roll({ ...bets.map }), wait(SHAKE_MS)]);
      lift();
      await wait(160);
      await rollDice(reply.dice);
      show(reply);
      return reply;
    } catch (refusal) {
      say('Pune jetoane pe masă și apasă ARUNCĂ');
      throw refusal;
    } finally {
      lift();
      holdCredit(undefined);
    }
  });
}

/**
 * Shows the result of a throw. If the winning bets (`hit`) are missing, the rules work them out.
 */
function show(roll: SicBoRoll & Partial<Pick<SicBoReply, 'hit' | 'hist'>>): void {
  const { dice, sum, total, win, wins, hit } = roll;
  hist = roll.hist ?? [dice, ...hist].slice(0, 14);
  last = { ...bets.map };
  phase = 'result';
  showSum(dice);
  restartAnimation(need('sumVal'), 'pops');
  showHistory();
  mark(true);
  chips.settle(hit ?? SicBo.winningKeys(dice), wins);
  showWin(win);
  if (win > 0) {
    const ahead = win > total;
    showBanner(
      `${ahead ? 'AI CÂȘTIGAT' : 'CÂȘTIG'} ${fmt(win)}`,
      `${dice.join(' + ')} = ${sum}`,
      2600,
    );
    if (ahead) playSound(CHEER);
    else tableSound('win');
  }
  const next =
    win > 0 ? 'Apasă ARUNCĂ pentru aceleași pariuri' : 'Pune jetoane noi sau apasă ARUNCĂ din nou';
  say(`Suma ${sum}. ${next}`);
}

function showSum(dice?: Throw): void {
  const sum = dice ? sumOf(dice) : 0;
  setText(need('sumVal'), dice ? String(sum) : '–');
  const tags = !dice
    ? []
    : isTriple(dice)
      ? ['TRIPLĂ']
      : [sum > 10 ? 'MARE' : 'MIC', sum % 2 ? 'IMPAR' : 'PAR'];
  need('tags').replaceChildren(...tags.map(tag => el('span', { class: 'tag' }, tag)));
}

function showHistory(): void {
  const rows = hist.slice(0, 8).map(dice => {
    const look = isTriple(dice) ? 'triple' : sumOf(dice) > 10 ? 'high' : 'low';
    const faces = dice.map(each => markup(ivorySVG(each, 28)));
    return el('p', {}, ...faces, el('b', { class: look }, sumOf(dice)));
  });
  need('hist').replaceChildren(...(rows.length ? rows : [el('em', {}, 'încă nicio aruncare')]));
}

function resume({ session, cfg: settings }: Opening, replyLost: boolean): void {
  // Whether a throw was made whose reply was lost because of a network error.
  const missed = replyLost && `${session.hist}` !== `${hist}`;
  if (!cfg) {
    cfg = settings;
    need('board').append(
      markup(`<div class="rows">${board(cfg.totals ?? SicBo.TOTAL_PAYS)}</div>`),
    );
    const offered = cfg.chips.filter(chip => chip >= cfg.minBet && chip <= cfg.maxSpot).slice(0, 6);
    const stored = Number(device.read(CHIP));
    const first = offered.includes(stored) ? stored : (offered[1] ?? offered[0] ?? 0);
    rack.setChips(offered, first);
    const range = `${fmt(cfg.minBet)}–${fmt(cfg.maxSpot)}`;
    setText(need('lvlTxt'), `Zaruri de cazinou · jeton ${range} pe căsuță`);
    setText(
      need('limTxt'),
      `Miza pe o căsuță: între ${fmt(cfg.minBet)} și ${fmt(cfg.maxSpot)}; miza totală pe o aruncare: cel mult ${fmt(cfg.maxTotal)}.`,
    );
  }
  const thrown = session.last;
  hist = session.hist;
  showDice(thrown?.dice ?? [6, 3, 5]);
  showSum(thrown?.dice);
  showHistory();
  showWin(thrown?.win ?? 0);
  if (!thrown) return;
  last = thrown.bets;
  if (!missed) return;
  bets.replace(last);
  chips.show(last);
  show({ ...thrown, hist });
}

function wire(): void {
  const spotOf = (event: Event) =>
    (event.target as Element).closest<HTMLElement>('[data-key]')?.dataset.key;
  need('board').addEventListener('click', event => {
    const key = spotOf(event);
    if (key) placeChip(key);
  });
  need('board').addEventListener('contextmenu', event => {
    event.preventDefault();
    const key = spotOf(event);
    if (key && phase === 'bet' && !house.busy && bets.map[key]) bets.remove(key);
  });
  const click = (id: string, run: (event: Event) => void) =>
    button(id).addEventListener('click', run);
  click('bUndo', () => bets.undo());
  click('bClear', () => {
    freshBet();
    bets.clear();
  });
  click('bDouble', double);
  click('bRepeat', repeat);
  click('btnSpin', roll);
  button('btnSpin').hidden = false;
  need('rack').setAttribute('aria-label', 'Valoarea jetonului');
  rovingFocus(need('board'));
  rovingFocus(need('rack'));
  gameKeys({
    press: roll,
    other: key => key === 'undo' && button('bUndo').click(),
    ignoredAfterClick: '#board *, #console *',
  });
}

loadSounds([CHEER, ...['chip', 'win'].map(name => `games/poker/assets/snd/${name}.mp3`)]);
void house.start();
