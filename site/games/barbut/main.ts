/*
 * Runs a dice game between the player and the house. One press sends the stake, and the reply
 * already contains every throw and the result; the page then plays the throws one after another
 * and waits for a press before each later throw of the player. The phase, the stake and the
 * pending throw are shared by all handlers, and refresh() derives the state of the controls from
 * them, so it must run after they change. On loading, resume() fills in the settings and shows a
 * round whose reply was lost.
 */
import '../../base/scene.css';
import '../../base/dome.css';
import '../../screens/casino/casino.css';
import '../../screens/dice/board.css';
import './barbut.css';
import {
  Barbut,
  type BarbutConfig,
  type BarbutReply,
  type BarbutRound,
  type BarbutThrow,
} from '../../../logic/house/barbut.ts';
import type { Reply } from '../../../logic/portal/calls.ts';
import { el, markup, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { restartAnimation, wait } from '../../base/motion.ts';
import { forwardPress } from '../../base/noticed.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { loadSounds, playSound, soundOn, tableSound } from '../../base/sound.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { DICE_CHIPS } from '../../screens/cards/chips.ts';
import { pileStyle } from '../../screens/casino/chips.ts';
import { hideBanner, showBanner } from '../../screens/dice/banner.ts';
import { holdCredit, refusalText, shortAmount, shownCredit } from '../../screens/dice/credit.ts';
import { DiceTable } from '../../screens/dice/felt.ts';
import { flatSVG } from '../../screens/dice/flat.ts';
import { type Area, moveToFreePlace } from '../../screens/dice/free-place.ts';
import { houseGame } from '../../screens/house/game.ts';
import { gameKeys } from '../../screens/house/keys.ts';

type Opening = Reply<'GET /api/barbut/state'>;

const STAKE = 'veskora_barbut_stake';
const CHEER = 'games/roulette/assets/snd/iuhu.mp3';
/** Area for messages, in stage coordinates: between the two player plates and the side panels. */
const TABLE: Area = { left: 366, top: 226, right: 1554, bottom: 708 };
/**
 * Labels for the results in the history; the keys also serve as class names there.
 */
const RESULTS = { win: 'CÂȘTIG', lose: 'PIERDUT', push: 'EGAL' };

/**
 * Unset until the first resume(), so code that reads it must not run earlier.
 */
let cfg: BarbutConfig;
/**
 * The phase is "bet" while the stake is chosen, "play" from the press until the last throw has
 * been shown, and "done" while the result is on the table.
 */
let phase: 'bet' | 'play' | 'done' = 'bet';
let stake = 0;
/**
 * Stake of the latest round, used for repeating it. It is 0 if there is none.
 */
let lastStake = 0;
/** Latest rounds, newest first. */
let rounds: BarbutRound[] = [];
/** Set while the game waits for the player's throw; calling it throws the dice. */
let throwDice: (() => void) | undefined;

const button = (id: string) => need<HTMLButtonElement>(id);
/**
 * The smallest stake is passed as a function because cfg doesn't exist yet at this point.
 */
const house = houseGame({
  actions: () => VeskProfile.barbut(),
  resume,
  wire,
  refresh,
  smallestStake: () => cfg.minBet,
  credit: shownCredit,
});
const table = DiceTable.create(need('mat'), {
  count: 2,
  size: 74,
  skin: 'bone',
  walls: 0.4,
  floor: 0.28,
  friction: 2.4,
  sound: soundOn,
});

const pairEl = (a: number, b: number, size: number): HTMLElement =>
  el('span', { class: 'pair' }, ...[a, b].map(n => markup(flatSVG(n, size, 'bone'))));

/**
 * Chips, clearing and repeating are blocked during play. The roll button is blocked then too,
 * except while a throw of the player is awaited.
 */
function refresh(): void {
  const playing = phase === 'play';
  for (const chip of need('rack').querySelectorAll('button')) chip.disabled = playing;
  setText(need('stake'), fmt(stake));
  button('bClear').disabled = playing || stake === 0;
  button('bRepeat').disabled = playing || lastStake === 0 || lastStake === stake;
  const roll = button('btnRoll');
  // Must be read before the next line changes the button, because it asks whether the button was
  // disabled until now.
  const opens = roll.disabled && phase !== 'bet';
  roll.disabled = playing && !throwDice;
  // The button lost the keyboard focus when it was disabled, so it gets the focus back.
  if (opens && document.activeElement === document.body) roll.focus({ preventScroll: true });
  roll.classList.toggle('waits', Boolean(throwDice));
  setText(roll, phase === 'done' ? 'DIN NOU' : 'ARUNCĂ');
}

/**
 * Without a turn, the highlight is removed from both sides.
 */
function status(player: string, casa: string, turn?: 'player' | 'house'): void {
  setText(need('player').lastElementChild!, player);
  setText(need('house').lastElementChild!, casa);
  for (const side of ['player', 'house']) need(side).classList.toggle('turn', side === turn);
}

/**
 * Called without text, it hides the message.
 */
function showMessage(text = '', line = '', look = ''): void {
  const box = need('tag');
  box.hidden = !text;
  if (!text) return;
  setText(box.children[0], text);
  setText(box.children[1], line);
  // Replaces all classes, so the look of the previous message doesn't remain.
  box.className = look;
  // Comes after text and look, because both can change the size of the box that needs a free
  // place.
  besideDice(box);
  restartAnimation(box, 'arrives');
}

/**
 * The elements to keep clear of are the children of each die's cube.
 */
const besideDice = (notice: HTMLElement): void =>
  moveToFreePlace(
    notice,
    TABLE,
    table.dice.flatMap(({ cube }) => [...cube.children]),
  );

function clearTable(): void {
  showMessage();
  hideBanner();
  table.glow(false);
  for (const each of document.querySelectorAll('.winner, .pair.hit'))
    each.classList.remove('winner', 'hit');
  status('pune miza', 'așteaptă');
}

/** After a finished round, clears the table and the stake for the next one. */
function startNewRound(): void {
  // Does nothing in other phases, so handlers can call it without checking first.
  if (phase !== 'done') return;
  phase = 'bet';
  stake = 0;
  clearTable();
}

function addChip(value: number): void {
  if (phase === 'play') return;
  // After a finished round this sets the stake to 0, so the first chip begins a new stake instead
  // of adding to the old one.
  startNewRound();
  // The new stake may not exceed the maximum, and the credit must cover at least the minimum. With
  // a minimum of 10 and a credit of 8, even a chip of 5 is refused, because 10 is compared with 8.
  const next = stake + value;
  const credit = shownCredit();
  if (next > cfg.maxBet) toast(`Miza maximă este ${fmt(cfg.maxBet)}`, 2400);
  else if (Math.max(next, cfg.minBet) > credit) toast(refusalText(credit - stake), 2400);
  else {
    stake = next;
    tableSound('chip');
  }
  refresh();
}

/**
 * The same button begins a round, throws the dice within it and repeats the stake after it.
 */
function press(event: Event): void {
  // While dice are rolling or the house is on turn, no throw is pending and the press has no
  // effect.
  if (phase === 'play') return throwDice?.();
  if (!house.isReady(event)) return;
  if (phase === 'done') {
    // startNewRound() sets the stake to 0, but a rematch should use the same one.
    const again = stake;
    startNewRound();
    stake = again;
  }
  // With no chips chosen, the stake of the latest round is used. If that is 0 too, the check of
  // the minimum below asks for a stake.
  stake ||= lastStake;
  refresh();
  if (!house.canAfford(Math.max(stake, cfg.minBet))) return;
  if (stake < cfg.minBet)
    return toast(`Alege miza (minim ${fmt(cfg.minBet)}) din jetoanele de jos`, 2400);
  void house.act(async calls => {
    // Set before the request, so the controls are already blocked while the reply is on its way.
    phase = 'play';
    refresh();
    try {
      const reply = await calls.play(stake);
      // From here on, the bet in the reply counts, not the local one.
      stake = lastStake = reply.bet;
      device.write(STAKE, String(lastStake));
      // The credit in the reply already includes the payout, which would give the result away.
      // With a new credit of 1090 and 190 credited, 900 is shown until the throws are over.
      holdCredit(reply.credit - reply.credited);
      house.showCredit();
      tableSound('chip');
      // Each throw is awaited before the next begins. The following one is passed along, so that
      // showThrow() can announce whose turn it is.
      for (const [i, each] of reply.seq.entries()) await showThrow(each, reply, reply.seq[i + 1]);
      // Marks the round as complete, which keeps the block below from returning to betting.
      phase = 'done';
      end(reply);
      return reply;
    } finally {
      // Also runs if the request or an animation fails. The held credit is released, and a round
      // still in play goes back to betting with its stake kept.
      holdCredit(undefined);
      throwDice = undefined;
      if (phase === 'play') phase = 'bet';
    }
  });
}

async function showThrow(
  { who, dice, key, res }: BarbutThrow,
  { result }: BarbutReply,
  next?: BarbutThrow,
): Promise<void> {
  // The first throw rolls straight away, since the press that began the round counts for it. Later
  // throws of the player were released at the end of the previous call.
  const mine = who === 'player';
  showMessage();
  status(mine ? 'aruncă…' : 'așteaptă', mine ? 'așteaptă' : 'aruncă…', who);
  refresh();
  await table.throw(dice, { from: mine ? 'near' : 'far' });
  const shown = dice.join('-');
  // A throw with a result ends the round: its pair lights up in the list of good or bad
  // combinations, whoever threw it.
  if (res) {
    need(res === 'win' ? 'good' : 'bad')
      .querySelector(`[data-pair="${key}"]`)
      ?.classList.add('hit');
    table.glow(true);
    const how = res === 'win' ? 'bună' : 'rea';
    showMessage(shown, `${mine ? 'ai' : 'casa a'} dat combinația ${how}`, result);
    return wait(1100);
  }
  showMessage(shown, mine ? 'nimic · zarurile trec la casă' : 'nimic · e rândul tău');
  if (!next) return;
  // The house needs no press, just a pause of one second so that the message can be read.
  if (next.who === 'house') {
    status('așteaptă', 'aruncă…', 'house');
    return wait(1000);
  }
  status('e rândul tău: apasă ARUNCĂ', 'așteaptă', 'player');
  // Stays pending until press() calls the stored function. The refresh enables the roll button for
  // it.
  await new Promise<void>(thrown => {
    throwDice = thrown;
    refresh();
  });
  // Cleared at once, so another press can't count as a throw and the next refresh blocks the
  // button again.
  throwDice = undefined;
}

/**
 * Leaves out what end() doesn't need, so that resume() can pass a round it has put together
 * itself.
 */
type Outcome = Omit<BarbutReply, 'seq' | 'totalBet' | 'credit' | 'levelUp'>;

/**
 * Shows the final state of a round, either after its throws or directly for one whose reply was
 * lost.
 */
function end({ result, bet, win, commission, credited, hist, wins, losses }: Outcome): void {
  showHistory(hist, wins, losses);
  if (result === 'win') {
    need('player').classList.add('winner');
    // Hides the message of the last throw, because the banner takes over and is itself moved clear
    // of the dice.
    showMessage();
    // With a commission of 0, the banner mentions just the amount received.
    const share = commission ? `comisionul casei: ${fmt(commission)} · ` : '';
    showBanner(`AI CÂȘTIGAT ${fmt(win)}`, `${share}primești ${fmt(credited)}`);
    besideDice(need('flyWin'));
    if (win >= 500) playSound(CHEER);
    else tableSound('win');
    status(`+${fmt(win)}`, 'a pierdut');
  } else if (result === 'lose') {
    need('house').classList.add('winner');
    status(`-${fmt(bet)}`, 'a câștigat');
    showMessage('CASA CÂȘTIGĂ', `ai pierdut ${fmt(bet)} · apasă DIN NOU`, 'lose');
  } else status('egal, miza înapoi', 'așteaptă');
}

function showHistory(hist: BarbutRound[], wins: number, losses: number): void {
  // Keeps the full list, though ten rounds at most are displayed, because resume() compares it
  // with the server's list.
  rounds = hist;
  const rows = hist
    .slice(0, 10)
    .map(({ dice, res }) =>
      el('p', {}, pairEl(...dice, 38), el('b', { class: res }, RESULTS[res])),
    );
  need('hist').replaceChildren(...(rows.length ? rows : [el('em', {}, 'încă nicio rundă')]));
  setText(need('score'), wins + losses ? `Tu ${fmt(wins)} · Casa ${fmt(losses)}` : '');
}

/**
 * Fills everything that depends on the settings: combinations, limits, commission and the chips in
 * the rack.
 */
function showSettings(): void {
  const { commission, minBet, maxBet, win, lose, chips } = cfg;
  const list = (keys: string[]) =>
    keys.map(key => {
      // A key is two digits, one per die: "65" shows a 6 and a 5.
      const pair = pairEl(Number(key[0]), Number(key[1]), 52);
      // showThrow() finds the pair to highlight by this key, so it must match the key in the
      // throw.
      pair.dataset.pair = key;
      return pair;
    });
  need('good').replaceChildren(...list(win));
  need('bad').replaceChildren(...list(lose));
  setText(need('share'), commission ? `Casa ia ${commission}% din câștig.` : '');
  const kept = `Din câștig, casa păstrează un comision de ${commission}%.`;
  setText(need('rulesShare'), commission ? kept : 'Fără comision.');
  setText(need('rulesLimits'), `Miza: între ${fmt(minBet)} și ${fmt(maxBet)}.`);
  setText(need('lvlTxt'), `Zaruri pe rând · tu contra casei · miza ${fmt(minBet)}–${fmt(maxBet)}`);
  // A chip above the maximum stake could never be placed. Of the rest, the first six are offered.
  const offered = chips.filter(chip => chip <= maxBet).slice(0, 6);
  need('rack').replaceChildren(
    ...offered.map(value =>
      el(
        'button',
        {
          type: 'button',
          class: 'pile',
          'aria-label': `Adaugă ${fmt(value)} la miză`,
          style: pileStyle(DICE_CHIPS, value),
          onClick: () => addChip(value),
        },
        el('span', {}, shortAmount(value)),
      ),
    ),
  );
}

function resume({ session, cfg: settings }: Opening, replyLost: boolean): void {
  const { hist, wins, losses, last } = session;
  // If the server played the round but its reply was lost, the result is shown now.
  const missed = replyLost && JSON.stringify(hist) !== JSON.stringify(rounds) ? last : null;
  // Settings, name and stored stake are set up by the first call. Later calls leave the player's
  // chosen stake alone.
  if (!cfg) {
    cfg = settings;
    showSettings();
    // An empty name falls back to a general word, and angle brackets are removed.
    const name = (VeskProfile.get().name || 'Jucător').replace(/[<>]/g, '');
    setText(need('player').children[0], (name[0] ?? 'J').toLocaleUpperCase('ro'));
    const line = need('player').children[1] as HTMLElement;
    // Keeps the player's name from being translated.
    line.dataset.noi18n = '';
    setText(fitLine(line), name.toLocaleUpperCase('ro'));
    // A missing entry becomes 0 and an unreadable one NaN. Neither reaches the minimum, so both
    // are ignored.
    const stored = Math.floor(Number(device.read(STAKE)));
    if (stored >= cfg.minBet) lastStake = stored;
    // The stake is preset if the credit covers it; otherwise the player starts from 0 and can
    // still see the repeat button.
    if (lastStake <= VeskProfile.get().credit) stake = lastStake;
  }
  // Shows the dice of the newest round, or 6 and 5 if there is none.
  table.place(hist[0]?.dice ?? [6, 5]);
  // Overwrites the remembered rounds, so the comparison for a lost reply has to come before it.
  showHistory(hist, wins, losses);
  if (!missed) return;
  const { bet, result } = missed;
  // The saved round lacks the payout figures, so they are worked out again. If a bet of 100 wins
  // 90, the commission is 10 and 190 is credited. A draw credits the bet of 100, a loss nothing.
  const win = result === 'win' ? Barbut.winOf(bet, cfg) : 0;
  const commission = win && bet - win;
  const credited = result === 'lose' ? 0 : bet + win;
  // With this phase, the next press offers a rematch, just as after a round that was watched.
  phase = 'done';
  stake = lastStake = bet;
  end({ ...missed, win, commission, credited, hist, wins, losses });
}

/**
 * Attaches the handlers of the buttons and keys. Those of the chips are added where the rack is
 * built.
 */
function wire(): void {
  button('btnRoll').addEventListener('click', press);
  button('bClear').addEventListener('click', () => {
    startNewRound();
    // Needed besides startNewRound(), which changes nothing while the player is still betting.
    stake = 0;
    refresh();
  });
  button('bRepeat').addEventListener('click', () => {
    startNewRound();
    // If the credit is too low, the stake stays as it is, which is 0 right after a finished round.
    if (house.canAfford(lastStake)) {
      stake = lastStake;
      tableSound('chip');
    }
    refresh();
  });
  rovingFocus(need('rack'));
  gameKeys({
    // Key presses go through the roll button, so they take the same path as clicks.
    press: event => forwardPress(event, button('btnRoll')),
    ignoredAfterClick: '#console *',
  });
}

loadSounds([CHEER, ...['chip', 'win'].map(name => `games/poker/assets/snd/${name}.mp3`)]);
// Comes last, when the table, the state and the handlers it relies on have been set up.
void house.start();
