import type { TableEvent } from '../../../logic/match/table.ts';
import type { Remi101Event } from '../../../logic/rummy/remi101/match.ts';
import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { need } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';
import { middle } from '../../base/stage.ts';
import { fmt, setText, translated } from '../../base/text.ts';
import { groupTiles } from '../../screens/match/rummy/arrangement.ts';
import { fly, type Point } from '../../screens/match/rummy/flight.ts';
import { meldRows } from '../../screens/match/rummy/melds.ts';
import { rack } from '../../screens/match/rummy/rack.ts';
import { staging } from '../../screens/match/rummy/staging.ts';
import { type Looks, tileName } from '../../screens/match/rummy/tile.ts';
import {
  addChosen,
  addsOf,
  checkChosen,
  newTurn,
  toggle,
  usedTiles,
} from '../../screens/match/rummy/turn.ts';
import { controls } from './controls.ts';
import { RACK } from './layout.ts';
import { otherPlayers, seatBefore, showOpened } from './people.ts';
import { piles } from './piles.ts';
import { scorePanel } from './score.ts';
import {
  composedLine,
  evaluateTurn,
  penaltyWarning,
  type Refusal,
  whyNoLayOff,
  whyNoMeld,
  whyNoPair,
  whyNoPass,
} from './turn.ts';
import { turnPanel } from './turn-panel.ts';
import { nameOf, type R1State, type R1Ui } from './types.ts';

const { isFalse, isWild, meld, rep } = Remi101Engine;
const SUMMARY_MS = 500;
/** How long the last hand's points are shown before the match's result takes their place. */
export const RESULT_MS = 2600;

/** Returns a key for the current hand that is unique among all tables and matches. */
const handOf = (S?: R1State) => S?.game && [S.id, S.round, S.game.round].join();

/** Describes another player's discard for screen readers. */
export function eventText(event: TableEvent | Remi101Event, S: R1State): string | undefined {
  if (event.t !== 'play' || event.seat === S.me) return undefined;
  const tile = isFalse(event.discard) ? 'joker desenat' : tileName(event.discard);
  return `${nameOf(S, event.seat)} a aruncat: ${translated(tile)}`;
}

/** Creates the screen of a Remi 101 table. */
export function remi101Screen() {
  let ui: R1Ui | undefined;
  let S: R1State | undefined;
  let turn = newTurn();
  /** Identifies the hand, player and phase. When it changes, the prepared melds are dropped. */
  let turnKey = '';
  let byColour = false;
  /** The second press of a double click must not restore the previous order. */
  const isSortRepeated = repeatedPress(DOUBLE_CLICK_MS);
  let thrownFrom: Point | undefined;

  const looks: Looks = tile => {
    if (isFalse(tile)) return { name: 'joker desenat' };
    const wild = Boolean(S?.game && isWild(tile, S.game.okey));
    return { name: wild ? `${tileName(tile)} (joker)` : tileName(tile), wild };
  };
  const mayAct = (phase: 'draw' | 'play') => Boolean(ui?.mayAct() && S?.game?.phase === phase);
  const order = (tiles: number[]): number[] =>
    (S?.game && meld(tiles, S.game.okey)?.order) ?? tiles;

  const [left, upper] = RACK.first;
  const [step, down] = RACK.step;
  const [wide, high] = RACK.tile;
  const ownRack = rack({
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
    returnToRack(nth) {
      if (nth < turn.melds.length) turn.melds.splice(nth, 1);
      else turn.pairs.splice(nth - turn.melds.length, 1);
      if (S?.game && !evaluateTurn(turn, S.game, S.me).mayOpen) turn.adds.clear();
      draw();
    },
    clear: () => clear(),
  });
  const others = otherPlayers(looks);
  const stacks = piles(looks, from => void send({ type: 'draw', from }));
  const score = scorePanel(() => {
    if (S?.game?.phase === 'summary' && ui?.mayAct()) void ui.act({ type: 'next' });
  });
  const time = turnPanel();
  const buttons = controls({
    draw: () => void send({ type: 'draw', from: 'deck' }),
    show,
    pair: makePair,
    pass,
    untake() {
      clear();
      void send({ type: 'untake' });
    },
    sort({ timeStamp }) {
      if (isSortRepeated(timeStamp)) return;
      sort(!byColour);
      ui?.play('tap');
      ui?.toast(byColour ? 'Sortate pe culori (1-2-3)' : 'Sortate pe numere (7-7-7)', 1400);
    },
    tellPoints() {
      if (S?.game) score.statistics(S);
      else ui?.toast('Statisticile apar după ce începe partida.', 2400);
    },
    seated: () => Boolean(ui?.me()),
  });

  // ---- the player's turn

  function clear(): void {
    turn = newTurn();
    draw();
  }

  async function send(action: Parameters<R1Ui['act']>[0], turnNo?: number): Promise<void> {
    if (!ui || ui.sending()) return;
    const reply = await ui.act(action, turnNo);
    if (!reply.ok) draw();
  }

  /**
   * Sorts the rack by colours or by numbers. A printed joker is sorted as the tile that it stands
   * for; wild tiles go to the end.
   */
  function sort(colours: boolean): void {
    const game = S?.game;
    if (!game?.hand) return;
    byColour = colours;
    const groups = groupTiles(game.hand, tile => {
      const { w, c, n } = rep(tile, game.okey);
      if (w) return [99, 0];
      return colours ? [c, n] : [n, c];
    });
    ownRack.sort(groups);
  }

  /** Changes the prepared turn, or tells the player why the rules don't allow it. */
  function compose(refusal: Refusal | undefined, change: () => void): void {
    if (refusal) return void ui?.toast(...refusal);
    change();
    ui?.play('tap');
    draw();
  }

  function show(): void {
    if (!S?.game) return;
    compose(whyNoMeld(turn, S.game, S.me), () => turn.melds.push(turn.chosen));
  }

  function makePair(): void {
    if (!S?.game) return;
    compose(whyNoPair(turn, S.game, S.me), () => turn.pairs.push(turn.chosen));
  }

  /** Adds the chosen tiles to a meld on the table. */
  function layOff(id: number): void {
    const target = S?.game?.table.find(each => each.id === id);
    if (!S?.game || !target || !mayAct('play') || turn.chosen.length === 0) return;
    compose(whyNoLayOff(turn, S.game, S.me, target), () => addChosen(turn, id));
  }

  function pass(): void {
    const game = S?.game;
    if (!S || !game || turn.chosen.length !== 1) return;
    const refusal = whyNoPass(turn, game, S.me);
    if (refusal) return void ui?.toast(...refusal);
    const [discard] = turn.chosen;
    const { mayOpen: sound } = evaluateTurn(turn, game, S.me);
    const { turnNo } = S;
    const play = () => {
      thrownFrom = ownRack.at(discard);
      const adds = sound ? addsOf(turn) : [];
      const { melds, pairs } = turn;
      void send({ type: 'play', melds, pairs, adds, discard }, turnNo);
    };
    const fine = penaltyWarning(turn, game, S.me, discard);
    if (!fine) return play();
    ui?.modal('PENALIZARE 101', fine, [
      ['NU O ARUNC', 'ghost'],
      ['ARUNC-O', 'gold', play],
    ]);
  }

  // ---- updating the screen

  /**
   * Points from which new tiles move to their positions. Tiles without such a point appear there at
   * once.
   */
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

    ownRack.show(
      {
        hand,
        away: usedTiles(turn),
        chosen: turn.chosen,
        mustUse: game?.took ?? null,
        takenNow: [],
      },
      moves.hand,
    );
    const worth = game && S ? evaluateTurn(turn, game, S.me) : undefined;
    const composed = composing && usedTiles(turn).length > 0;
    const line = worth ? composedLine(turn, worth) : '';
    staged.show([...turn.melds.map(order), ...turn.pairs], line, composed);
    need('r1Stage').classList.toggle('short', worth?.mayOpen === false);
    // Must follow `staged.show`: the melds on the table leave room for the prepared ones.
    showMelds(composing, moves.melds);

    buttons.show(S, turn, { mayDraw, composing });
    need('rMsg').hidden = composed;
    ownRack.catchFocus();
    if (S && ui) time.tick(S, ui);
  }

  function showMelds(composing: boolean, from?: Point): void {
    const game = S?.game;
    const picks = composing && turn.chosen.length > 0 && game;
    const melds = (game?.table ?? []).map(target => {
      const { id, owner, tiles } = target;
      const added = turn.adds.get(id) ?? [];
      return {
        id,
        tiles: added.length > 0 ? order([...tiles, ...added]) : tiles,
        added,
        mine: owner === S?.me,
        open: Boolean(picks && !whyNoLayOff(turn, game, S!.me, target)),
        title: S && nameOf(S, owner),
      };
    });
    table.show(melds, () => from);
  }

  // ---- events of the match

  /**
   * Plays the sound of an event, shows its message, and notes in `moves` where its tiles come from.
   */
  function handleEvent(event: TableEvent | Remi101Event, moves: Moves): void {
    if (!S || !ui) return;
    if (event.t === 'deal') {
      // The first deal comes together with the sound for the start of the match.
      if (event.round > 1) ui.play('start');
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
    tick: time.tick,
    render(next: R1State, ev: (TableEvent | Remi101Event)[], handle: R1Ui): void {
      const before = S;
      ui = handle;
      S = next;
      time.begin(next);
      const { game } = next;
      const key = game ? [next.id, next.round, game.round, next.current, game.phase].join() : '';
      if (key !== turnKey) {
        turnKey = key;
        turn = newTurn();
      }
      // Detected by comparing the states: the event of the deal is missed if the connection was
      // interrupted.
      const dealt = game !== null && handOf(next) !== handOf(before);
      if (dealt) {
        ownRack.clear();
        score.forget();
      }
      const moves: Moves = {};
      for (const event of ev) handleEvent(event, moves);
      if (next.phase !== 'playing' && next.phase !== 'result') score.hide();
      draw(moves);
      if (dealt) sort(true);
      const summed = ev.some(({ t }) => t === 'round');
      if (game?.phase === 'summary' && !summed) score.summary(next);
    },
  };
}
