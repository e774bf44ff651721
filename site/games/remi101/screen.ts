import type { TableEvent } from '../../../logic/match/table.ts';
import type { Remi101Event } from '../../../logic/rummy/remi101/match.ts';
import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { soundOn } from '../../base/sound.ts';
import { middle } from '../../base/stage.ts';
import { fmt, setText, translated } from '../../base/text.ts';
import { fly, type Point } from '../../screens/match/rummy/flight.ts';
import { meldRows } from '../../screens/match/rummy/melds.ts';
import { grouped } from '../../screens/match/rummy/places.ts';
import { rack } from '../../screens/match/rummy/rack.ts';
import { staging } from '../../screens/match/rummy/staging.ts';
import { type Looks, tileName } from '../../screens/match/rummy/tile.ts';
import {
  addChosen,
  addsOf,
  checkChosen,
  newTurn,
  toggle,
  usedIn,
} from '../../screens/match/rummy/turn.ts';
import { turnTime } from '../../screens/match/turn.ts';
import { people, seatBefore, showOpened } from './people.ts';
import { piles } from './piles.ts';
import { RACK } from './places.ts';
import { scorePanel } from './score.ts';
import { composedLine, hint, weigh } from './turn.ts';
import { nameOf, type R1State, type R1Ui } from './types.ts';

const { isFalse, isWild, meld, OPEN, PAIRS, pair, rep } = Remi101Engine;
const SUMMARY_MS = 500;
/** How long the last hand's points are shown before the match's result takes their place. */
export const RESULT_MS = 2600;
const LOW_MS = 6000;
const NOT_MIXED = 'Deschiderea se face ori cu formații, ori cu perechi, nu amestecat.';

/** What another player threw away, in words. */
export function told(event: TableEvent | Remi101Event, S: R1State): string | undefined {
  if (event.t !== 'play' || event.seat === S.me) return undefined;
  const tile = isFalse(event.discard) ? 'joker desenat' : tileName(event.discard);
  return `${nameOf(S, event.seat)} a aruncat: ${translated(tile)}`;
}

/** The table of Remi 101. */
export function remi101Screen() {
  let ui: R1Ui | undefined;
  let S: R1State | undefined;
  let turn = newTurn();
  /** Hand, seat and phase: what was composed holds no longer than they do. */
  let stage = '';
  let sending = false;
  let byColour = false;
  let thrownFrom: Point | undefined;
  const time = turnTime(LOW_MS);

  const looks: Looks = tile => {
    if (isFalse(tile)) return { name: 'joker desenat' };
    const wild = Boolean(S?.game && isWild(tile, S.game.okey));
    return { name: wild ? `${tileName(tile)} (joker)` : tileName(tile), wild };
  };
  const mayAct = (phase: 'draw' | 'play') =>
    Boolean(ui?.myTurn() && S?.game?.phase === phase && !sending);
  const order = (tiles: number[]): number[] =>
    (S?.game && meld(tiles, S.game.okey)?.order) ?? tiles;
  const refuse = (text: string, ms: number) => void ui?.toast(text, ms);

  const [left, upper] = RACK.first;
  const [step, down] = RACK.step;
  const [wide, high] = RACK.tile;
  const own = rack({
    host: need('rack'),
    shelves: { columns: RACK.columns, left, step, tops: [upper, upper + down], wide, high },
    looks,
    tap(tile) {
      toggle(turn, tile);
      ui?.play('tap');
      draw();
    },
    moved: () => ui?.play('tap'),
  });
  const table = meldRows({
    host: need('r1Melds'),
    looks,
    sizes: [62, 54, 47, 41, 37, 33],
    press: layOff,
  });
  const staged = staging({
    box: need('r1Stage'),
    looks,
    sizes: [54, 47, 41, 35],
    title: 'Atinge ca s-o întorci pe suport',
    back(nth) {
      if (nth < turn.melds.length) turn.melds.splice(nth, 1);
      else turn.pairs.splice(nth - turn.melds.length, 1);
      if (S?.game && !weigh(turn, S.game, S.me).sound) turn.adds.clear();
      draw();
    },
    clear: () => clear(),
  });
  const others = people(looks);
  const stacks = piles(looks, from => void send({ type: 'draw', from }));
  const score = scorePanel(() => {
    if (S?.game?.phase === 'summary' && ui?.myTurn()) void ui.act({ type: 'next' });
  });

  const press = (id: string, act: () => void) => {
    const button = need<HTMLButtonElement>(id);
    button.addEventListener('click', act);
    return button;
  };
  const bDraw = press('bDraw', () => void send({ type: 'draw', from: 'deck' }));
  const bShow = press('bShow', show);
  const bPair = press('bPair', makePair);
  const bDisc = press('bDisc', pass);
  const bUntake = press('bUntake', () => {
    clear();
    void send({ type: 'untake' });
  });
  const bSort = press('bSort', () => {
    sort(!byColour);
    ui?.play('tap');
    ui?.toast(byColour ? 'Sortate pe culori (1-2-3)' : 'Sortate pe numere (7-7-7)', 1400);
  });
  press('bStats', () => {
    if (S?.game) score.statistics(S);
    else ui?.toast('Statisticile apar după ce începe partida.', 2400);
  });
  press('bSet', () => need('btnInfo').click());
  // The frame's own buttons, which nobody sees here, know how to leave and how to be silent.
  press('bExit', () => need(ui?.me() ? 'btnLeave' : 'btnHome').click());
  const bSnd = press('bSnd', () => {
    need('btnSound').click();
    showSound();
  });
  for (const word of document.querySelectorAll<HTMLElement>('.zone > b')) fitLine(word);
  const showSound = () => {
    bSnd.classList.toggle('off', !soundOn());
    bSnd.setAttribute('aria-pressed', String(soundOn()));
  };

  // ---- the player's turn

  function clear(): void {
    turn = newTurn();
    draw();
  }

  async function send(action: Parameters<R1Ui['act']>[0], turnNo?: number): Promise<void> {
    if (!ui || sending) return;
    sending = true;
    const reply = await ui.act(action, turnNo);
    // What was accepted shows with the table's next state.
    if (reply.ok) return;
    sending = false;
    draw();
  }

  /** Tiles lie by what they stand for, wild ones at the end. */
  function sort(colours: boolean): void {
    const game = S?.game;
    if (!game?.hand) return;
    byColour = colours;
    const groups = grouped(game.hand, tile => {
      const { w, c, n } = rep(tile, game.okey);
      if (w) return [99, 0];
      return colours ? [c, n] : [n, c];
    });
    own.sort(groups);
  }

  function show(): void {
    const game = S?.game;
    if (!game || !S) return;
    if (!game.opened[S.me] && turn.pairs.length > 0) return refuse(NOT_MIXED, 3000);
    if (!meld(turn.chosen, game.okey)) {
      return refuse('Pietrele alese nu formează o serie sau o chintă.', 2800);
    }
    turn.melds.push(turn.chosen);
    turn.chosen = [];
    ui?.play('tap');
    draw();
  }

  function makePair(): void {
    const game = S?.game;
    if (!game || !S) return;
    if (!game.opened[S.me] && turn.melds.length > 0) return refuse(NOT_MIXED, 3000);
    if (!pair(turn.chosen, game.okey)) {
      const means = 'O pereche înseamnă două pietre identice (același număr și aceeași culoare)';
      return refuse(`${means} sau o piatră și jokerul.`, 3600);
    }
    turn.pairs.push(turn.chosen);
    turn.chosen = [];
    ui?.play('tap');
    draw();
  }

  /** Picked tiles go onto a meld of the table. */
  function layOff(id: number): void {
    const game = S?.game;
    const target = game?.table.find(each => each.id === id);
    if (!S || !game || !target || !mayAct('play') || turn.chosen.length === 0) return;
    if (!weigh(turn, game, S.me).sound) {
      return refuse(`Lipești doar după deschidere (${OPEN} de puncte sau ${PAIRS} perechi).`, 3000);
    }
    if (target.kind === 'pair') return refuse('La perechi nu se lipește nimic.', 2400);
    const all = [...target.tiles, ...(turn.adds.get(id) ?? []), ...turn.chosen];
    if (!meld(all, game.okey)) {
      return refuse('Pietrele nu se potrivesc la această formație.', 2600);
    }
    addChosen(turn, id);
    ui?.play('tap');
    draw();
  }

  function pass(): void {
    const game = S?.game;
    if (!S || !game || turn.chosen.length !== 1) return;
    const [discard] = turn.chosen;
    const { opened, pts, pairs, out, sound } = weigh(turn, game, S.me);
    if (!opened && !out && turn.melds.length > 0 && pts < OPEN) {
      return refuse(`Deschiderea cere ${OPEN} de puncte (ai ${pts}).`, 3000);
    }
    if (!opened && !out && pairs > 0 && pairs < PAIRS) {
      return refuse(`Deschiderea cu perechi cere ${PAIRS} perechi (ai ${pairs}).`, 3000);
    }
    const { turnNo } = S;
    const play = () => {
      thrownFrom = own.at(discard);
      const adds = sound ? addsOf(turn) : [];
      const { melds, pairs: two } = turn;
      void send({ type: 'play', melds, pairs: two, adds, discard }, turnNo);
    };
    const warning = out ? undefined : fineFor(discard);
    if (!warning) return play();
    ui?.modal('PENALIZARE 101', warning, [
      ['NU O ARUNC', 'ghost'],
      ['ARUNC-O', 'gold', play],
    ]);
  }

  /** Warns of a discard that costs a penalty. */
  function fineFor(discard: number): string | undefined {
    const game = S?.game;
    if (!game) return undefined;
    if (isWild(discard, game.okey))
      return 'Arunci jokerul: dacă o arunci primești 101 puncte de penalizare.';
    const lying = game.table
      .filter(({ kind }) => kind !== 'pair')
      .map(({ id, tiles }) => [...tiles, ...(turn.adds.get(id) ?? [])]);
    const takes = [...lying, ...turn.melds].some(tiles => meld([...tiles, discard], game.okey));
    return takes
      ? 'Piatra aceasta se poate lipi pe masă: dacă o arunci primești 101 puncte de penalizare.'
      : undefined;
  }

  // ---- drawing

  /** Where tiles come from in this state; without events all lie in their places at once. */
  interface Moves {
    hand?: Point;
    discard?: Point;
    melds?: Point;
  }

  function draw(moves: Moves = {}): void {
    const game = S?.game;
    const hand = game?.hand ?? [];
    checkChosen(turn, hand);
    const mayDraw = mayAct('draw');
    const composing = mayAct('play');
    others.show(S, moves.discard);
    stacks.show(S, mayDraw, moves.discard);
    if (S) {
      const line = `Miză ${fmt(S.stake)} – ${S.seatsN} jucători`;
      setText(need('r1Sub').querySelector('p'), line);
    }
    const count = game ? `${game.round} / ${game.rounds}` : '– / 3';
    setText(need('r1Runda').querySelector('.amount'), count);
    const seat = Math.max(0, S?.me ?? 0);
    setText(need('r1MePts').querySelector('.amount'), game?.totals[seat] ?? 0);
    showOpened(need('r1Own'), game?.opened[seat] ?? null);

    own.show(
      { hand, away: usedIn(turn), chosen: turn.chosen, due: game?.took ?? null, lent: [] },
      moves.hand,
    );
    const worth = game && S ? weigh(turn, game, S.me) : undefined;
    const composed = composing && usedIn(turn).length > 0;
    const line = worth ? composedLine(turn, worth) : '';
    staged.show([...turn.melds.map(order), ...turn.pairs], line, composed);
    need('r1Stage').classList.toggle('short', worth?.sound === false);
    // They make room for what is being composed.
    showMelds(composing, moves.melds);

    const picked = turn.chosen.length;
    bDraw.disabled = !mayDraw;
    bShow.disabled = !composing || picked < 3 || worth?.opened === 'pairs';
    bPair.disabled = !composing || picked !== 2 || worth?.opened === 'sets';
    bDisc.disabled = !composing || picked !== 1;
    bSort.disabled = hand.length === 0;
    bUntake.hidden = !composing || (game?.took ?? null) === null;
    const runs = S?.phase === 'playing' && game && game.phase !== 'summary';
    setText(need('rMsg'), runs ? hint(turn, game, mayDraw, composing) : '');
    need('rMsg').hidden = composed;
    own.catchFocus();
    showSound();
    tick();
  }

  function showMelds(composing: boolean, from?: Point): void {
    const game = S?.game;
    const picks = composing && turn.chosen.length > 0 && game && weigh(turn, game, S!.me).sound;
    const melds = (game?.table ?? []).map(({ id, owner, kind, tiles }) => {
      const added = turn.adds.get(id) ?? [];
      const all = [...tiles, ...added];
      const open = picks && kind !== 'pair' && meld([...all, ...turn.chosen], game.okey) !== null;
      return {
        id,
        tiles: added.length > 0 ? order(all) : tiles,
        added,
        mine: owner === S?.me,
        open: Boolean(open),
        title: S && nameOf(S, owner),
      };
    });
    table.show(melds, () => from);
  }

  function tick(): void {
    const runs = S?.phase === 'playing' && S.game && S.game.phase !== 'summary';
    const panel = need('r1Turn');
    panel.classList.toggle('on', Boolean(runs));
    if (!runs || !S || !ui) return;
    const mine = S.current === S.me;
    const { part, low, text } = time.left(ui.timeLeft());
    const name = panel.querySelector('b')!;
    name.toggleAttribute('data-noi18n', !mine);
    setText(name, mine ? 'Rândul tău!' : nameOf(S, S.current));
    setText(panel.querySelector('time'), text.padStart(5, '0'));
    panel.style.setProperty('--part', String(part ?? 0));
    panel.classList.toggle('mine', mine);
    panel.classList.toggle('low', low);
  }

  // ---- what the table tells

  /** Sounds, words and the way that tiles take. */
  function hear(event: TableEvent | Remi101Event, moves: Moves): void {
    if (!S || !ui) return;
    if (event.t === 'start' || event.t === 'deal') {
      own.clear();
      if (event.t === 'start') score.forget();
      else {
        score.hide();
        // The first deal of a match sounds with its start.
        if (event.round > 1) ui.play('start');
      }
      moves.hand = middle(need('r1Draw'));
    } else if (event.t === 'draw' || event.t === 'take' || event.t === 'untake') {
      const source = middle(need(event.t === 'take' ? 'r1Take' : 'r1Draw'));
      const to = others.pointOf(event.seat, S);
      if (!to) moves.hand = source;
      else if (event.t !== 'take' || event.from === seatBefore(S)) fly(source, to);
      if (event.t !== 'untake') ui.play('tap');
      if (event.t === 'take' && event.seat !== S.me) {
        ui.toast(`${nameOf(S, event.seat)} a luat piatra aruncată`, 1800);
      }
    } else if (event.t === 'play') {
      const { seat, opened, pts } = event;
      const mine = seat === S.me;
      moves.discard = mine ? thrownFrom : others.pointOf(seat, S);
      moves.melds = mine ? middle(need('rack')) : moves.discard;
      ui.play('drop');
      const how = opened === 'pairs' ? 'cu perechi' : `(${pts} puncte)`;
      if (!mine && opened) ui.toast(`${nameOf(S, seat)} a deschis ${how}`, 2600);
    } else if (event.t === 'penalty') {
      const { seat, pts, why } = event;
      const who = seat === S.me ? 'Ai primit' : `${nameOf(S, seat)} a primit`;
      ui.toast(`${who} ${pts} puncte de penalizare: ${why}`, 3400);
    } else if (event.t === 'round') {
      setTimeout(() => S && score.summary(S), SUMMARY_MS);
    } else if (event.t === 'end') {
      setTimeout(score.hide, RESULT_MS);
    }
  }

  draw();

  return {
    tick,
    render(next: R1State, ev: (TableEvent | Remi101Event)[], handle: R1Ui): void {
      const before = S;
      ui = handle;
      S = next;
      time.begin(next);
      const { game } = next;
      const key = game ? [next.id, next.round, game.round, next.current, game.phase].join() : '';
      if (key !== stage) {
        stage = key;
        turn = newTurn();
      }
      sending = false;
      const moves: Moves = {};
      for (const event of ev) hear(event, moves);
      if (next.phase !== 'playing' && next.phase !== 'result') score.hide();
      draw(moves);
      const dealt = ev.some(({ t }) => t === 'deal');
      if (dealt || !before?.game) sort(true);
      const summed = ev.some(({ t }) => t === 'round');
      if (game?.phase === 'summary' && !summed) score.summary(next);
    },
  };
}
