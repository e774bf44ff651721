/*
 * Runs the rummy table in the browser: it shows each state that arrives and turns the player's
 * taps into actions. Data enters through `render`, which stores the state and handle, drops the
 * prepared turn when the phase key changes, lets the events choose starting points for moving
 * tiles, and then calls `draw` once. Choosing and forming melds changes only the local `turn` and
 * redraws; drawing, discarding, closing and putting back go out through `send`. The callbacks read
 * the shared `S`, `ui` and `turn` when they are called, so they follow the latest state.
 */
import type { TableEvent } from '../../../logic/match/table.ts';
import type { RemiEvent } from '../../../logic/rummy/remi/match.ts';
import { RemiEngine } from '../../../logic/rummy/remi.ts';
import { need } from '../../base/dom.ts';
import { middle } from '../../base/stage.ts';
import { translated } from '../../base/text.ts';
import { groupTiles } from '../../screens/match/rummy/arrangement.ts';
import { fly, type Point } from '../../screens/match/rummy/flight.ts';
import { meldRows } from '../../screens/match/rummy/melds.ts';
import { rack, type Shelves } from '../../screens/match/rummy/rack.ts';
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
import { closedMelds } from './closed-melds.ts';
import { composedLine, inOrder, ptsOf } from './composed.ts';
import { controls } from './controls.ts';
import { discardPile } from './discard-pile.ts';
import { discardRow } from './discard-row.ts';
import { faceDownTiles } from './face-down-tiles.ts';
import { seats } from './seats.ts';
import { stock } from './stock.ts';
import type { RemiState, RemiUi, Variant } from './types.ts';

const { JOKER, MIN_OPEN, col, meld, num } = RemiEngine;

/**
 * A step of 103 with tiles 94 wide leaves a gap of 9, and 15 columns end at 14 × 103 + 94 = 1536.
 * The shelves start 144 apart, 14 more than a tile's height.
 */
const SHELVES: Shelves = { columns: 15, left: 0, step: 103, tops: [6, 150], wide: 94, high: 130 };

const nameOf = (tile: number): string => (JOKER(tile) ? 'joker' : tileName(tile));
const looks: Looks = tile => ({ name: nameOf(tile) });

/** Describes another player's discard for screen readers. */
export function eventText(event: TableEvent | RemiEvent, S: RemiState): string | undefined {
  if (event.t !== 'play' || event.seat === S.me) return undefined;
  const name = S.seats[event.seat]?.name;
  if (!name) return undefined;
  return `${name} a aruncat: ${translated(nameOf(event.discard))}`;
}

/** Creates the screen of the rummy table, for all four variants. */
export function remiScreen(variant: Variant) {
  const tabla = variant === 'tabla';
  const cob = variant === 'cob';
  const ro = variant === 'ro';
  let ui: RemiUi | undefined;
  let S: RemiState | undefined;
  let turn = newTurn();
  /**
   * Identifies the table, round, player and phase. When it changes, the prepared melds are dropped.
   */
  let turnKey = '';
  /** Position of the tile that the player has just discarded. */
  let thrownFrom: Point | undefined;

  const game = () => S?.game;
  // Permission from the handle and the phase must both agree, so this is false before the first
  // `render` and in the wrong phase.
  const mayAct = (phase: 'draw' | 'play') => Boolean(ui?.mayAct() && game()?.phase === phase);
  const opened = () => Boolean(S && S.me >= 0 && game()?.opened[S.me]);
  // Prepared melds count before they are sent, so a player can open and extend melds on the table
  // in the same turn.
  const opens = () => opened() || ptsOf(turn.melds) >= MIN_OPEN;

  const ownRack = rack({
    host: need('rack'),
    shelves: SHELVES,
    looks,
    tap(tile) {
      toggle(turn, tile);
      ui?.play('tap');
      draw();
    },
    moved: () => ui?.play('tap'),
  });
  const table = meldRows({
    host: need('rMelds'),
    looks,
    sizes: ro ? [50, 44, 38, 32] : [72, 64, 56, 48, 42],
    press: addToMeld,
  });
  const staged = staging({
    box: need('rStage'),
    looks,
    sizes: [54, 48, 42, 36, 30],
    title: 'Atinge ca s-o întorci în suport',
    // Returning a meld can bring the prepared points below `MIN_OPEN`. Additions to the table's
    // melds are then no longer allowed, so they are dropped as well.
    returnToRack(nth) {
      turn.melds.splice(nth, 1);
      if (!opens()) turn.adds.clear();
      draw();
    },
    clear: () => clear(),
  });
  const draws = stock(ro, () => void send({ type: 'draw', from: 'deck' }));
  // The turn number is read when the gesture begins and sent when it ends, so the action names the
  // turn in which the player started it.
  const spread = faceDownTiles(variant, () => {
    const turnNo = S?.turnNo;
    // The turn may have ended while the tile was being lifted.
    return () => void (mayAct('draw') && send({ type: 'draw', from: 'deck' }, turnNo));
  });
  const pile = discardPile(looks, () => void send({ type: 'draw', from: 'discard' }));
  const row = discardRow({
    looks,
    marked(count) {
      ui?.play('tap');
      const one = 'Atinge din nou ca s-o iei';
      const more = `Atinge din nou ca să iei ${count} piese (aleasa și cele de după ea)`;
      ui?.toast(count === 1 ? one : more, 2400);
    },
    take: idx => void send({ type: 'draw', from: 'discard', idx }),
  });
  const people = seats(variant);
  const showClosed = tabla ? closedMelds(looks) : undefined;
  const buttons = controls({ variant, form, throwAway, takeBack, close });

  need('rTable').hidden = tabla;
  need('rRow').hidden = !cob;
  need('rPile').hidden = cob;
  need('bDeck').hidden = tabla;
  // Tiles are keyed by number first and colour second, which brings equal numbers together for
  // sets. The other button swaps the two keys for runs. Jokers get a fixed first key of their own,
  // 14 here and 4 there.
  need('bSets').addEventListener('click', () =>
    sort(tile => (JOKER(tile) ? [14, 0] : [num(tile), col(tile)])),
  );
  need('bRuns').addEventListener('click', () =>
    sort(tile => (JOKER(tile) ? [4, 0] : [col(tile), num(tile)])),
  );

  // ---- the player's turn

  function clear(): void {
    // The object is replaced, not emptied. Code that runs later must read the variable `turn`
    // again; a kept reference would still point to the old turn.
    turn = newTurn();
    draw();
  }

  function sort(order: (tile: number) => [number, number]): void {
    ownRack.sort(groupTiles(game()?.hand ?? [], order));
    ui?.play('tap');
  }

  // While one action is on its way, further ones are ignored, so a double tap sends once. A
  // refused action redraws from the unchanged state; after an accepted one nothing is drawn here.
  async function send(action: Parameters<RemiUi['act']>[0], turnNo?: number): Promise<void> {
    if (!ui || ui.sending()) return;
    const reply = await ui.act(action, turnNo);
    if (!reply.ok) draw();
  }

  function form(): void {
    if (!meld(turn.chosen)) {
      ui?.toast('Piesele alese nu formează o serie sau o chintă.', 2800);
      return;
    }
    turn.melds.push(turn.chosen);
    // A new array is needed, because the old one now belongs to `turn.melds`; emptying it in place
    // would empty the prepared meld too.
    turn.chosen = [];
    ui?.play('tap');
    draw();
  }

  /** Adds the chosen tiles to a meld on the table. */
  function addToMeld(id: number): void {
    const target = game()?.table.find(each => each.id === id);
    if (!mayAct('play') || !target || turn.chosen.length === 0) return;
    // The meld is tested as a whole: tiles on the table, tiles added earlier this turn and the
    // chosen ones. With 4-5-6 on the table and a 7 already added, a chosen 8 is tested as
    // 4-5-6-7-8.
    if (!opens()) {
      ui?.toast(`Întâi etalezi: formații noi de cel puțin ${MIN_OPEN} de puncte.`, 3000);
    } else if (!meld([...target.tiles, ...(turn.adds.get(id) ?? []), ...turn.chosen])) {
      ui?.toast('Piesele nu se potrivesc la această formație.', 2600);
    } else {
      addChosen(turn, id);
      ui?.play('tap');
      draw();
    }
  }

  // Exactly one chosen tile becomes the discard. A player who has not opened may discard with no
  // melds prepared, but not with melds worth less than `MIN_OPEN`. Melds and additions travel with
  // the discard in one action, so nothing reaches the table before this point.
  function throwAway(): void {
    const pts = ptsOf(turn.melds);
    if (turn.chosen.length !== 1) {
      ui?.toast('Alege o singură piesă de aruncat.', 2400);
    } else if (!opened() && turn.melds.length > 0 && pts < MIN_OPEN) {
      ui?.toast(`Prima etalare cere ${MIN_OPEN} de puncte (ai ${pts}).`, 3000);
    } else {
      const [discard] = turn.chosen;
      const adds = opens() ? addsOf(turn) : [];
      finish(discard, { type: 'play', melds: turn.melds, adds, discard });
    }
  }

  function close(): void {
    const [discard] = turn.chosen;
    if (turn.chosen.length === 1) finish(discard, { type: 'close', discard });
    else ui?.toast('Alege piesa pe care o arunci la închidere.', 2400);
  }

  function finish(discard: number, action: Parameters<typeof send>[0]): void {
    // The position must be read before sending, while the tile is still on the rack. `handleEvent`
    // uses it later as the start of the discard's movement.
    thrownFrom = ownRack.at(discard);
    void send(action);
  }

  // Prepared melds are dropped first, since they may contain the very tile that goes back.
  function takeBack(): void {
    clear();
    void send({ type: 'untake' });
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

  // Redraws every part from `S` and `turn`, so callers change those first and then call this.
  // `checkChosen` comes before the parts that read the turn, because the hand may have changed
  // since the tiles were chosen. Without `moves`, as after a tap, no starting points are passed
  // on.
  function draw(moves: Moves = {}): void {
    if (!S || !ui) return;
    const view = game();
    const hand = view?.hand ?? [];
    checkChosen(turn, hand);
    const mayDraw = mayAct('draw');
    const composing = mayAct('play');

    people.show(S, ui);
    draws.show(view?.deck, mayDraw);
    spread.show(S.round || 1, view?.deck, mayDraw);
    row.show(view?.discards ?? [], mayDraw, moves.discard);
    pile.show(view?.discardTop ?? null, mayDraw, moves.discard);
    showTable(composing, moves.melds);
    ownRack.show(
      {
        hand,
        away: usedTiles(turn),
        chosen: turn.chosen,
        mustUse: view?.took ?? null,
        takenNow: view?.taken ?? [],
      },
      moves.hand,
    );
    need('rSort').hidden = hand.length === 0;
    showClosed?.(view?.closed?.melds ?? []);
    const composed = turn.melds.length + turn.adds.size > 0;
    staged.show(turn.melds.map(inOrder), composedLine(turn, opened()), composing && composed);
    buttons.show(S, turn, { mayDraw, composing });
    ownRack.catchFocus();
  }

  function showTable(composing: boolean, from?: Point): void {
    const melds = game()?.table ?? [];
    const picks = composing && turn.chosen.length > 0 && opens();
    need('rTable').classList.toggle('none', melds.length === 0);
    table.show(
      melds.map(({ id, owner, tiles }) => {
        const added = turn.adds.get(id) ?? [];
        const all = [...tiles, ...added];
        // This is the same test that `addToMeld` makes, so a meld is marked open exactly when
        // pressing it would accept the chosen tiles.
        const open = picks && meld([...all, ...turn.chosen]) !== null;
        return { id, tiles: inOrder(all), added, mine: owner === S?.me, open };
      }),
      () => from,
    );
  }

  // ---- events of the match

  const stockPoint = () => middle(tabla || cob ? need('rPool') : need('bDeck'));
  // The pile is hidden in the "cob" variant, so movement has to start from the row there.
  const discardPoint = () => middle(cob ? need('rRow') : need('bDisc'));

  /**
   * Plays the sound of an event, shows its message, and notes in `moves` where its tiles come from.
   */
  function handleEvent(event: TableEvent | RemiEvent, moves: Moves): void {
    if (!S || !ui) return;
    // A new deal has no seat to look up, so it is handled before the seat check. What the rack,
    // the spread and the row remember of the previous round is cleared before the new hand is
    // drawn.
    if (event.t === 'start') {
      ownRack.clear();
      spread.forget();
      row.forget();
      moves.hand = stockPoint();
      return;
    }
    if (!('seat' in event) || !game()) return;
    const { seat } = event;
    const mine = seat === S.me;
    const name = S.seats[seat]?.name ?? '';
    // A player's own discard starts where the tile lay on the rack, or at the rack's middle if
    // that place is unknown. Other players' tiles start or end at their plates.
    const point = mine ? (thrownFrom ?? middle(need('rack'))) : people.pointOf(seat, S);
    if (event.t === 'draw' || event.t === 'untake') {
      // Only the player's own tile is animated by the later `draw`, through `moves.hand`. Another
      // player's hand is not on this screen, so a separate flight is started at once.
      if (mine) moves.hand = spread.taken() ?? stockPoint();
      else fly(stockPoint(), point);
      if (event.t === 'draw') ui.play('tap');
    } else if (event.t === 'take') {
      ui.play('tap');
      if (mine) moves.hand = discardPoint();
      else fly(discardPoint(), point);
      const what = event.n > 1 ? `${event.n} piese aruncate` : 'piesa aruncată';
      if (!mine) ui.toast(`${name} a luat ${what}`, 1800);
    } else if (event.t === 'play') {
      ui.play('drop');
      moves.discard = point;
      moves.melds = mine ? middle(need('rack')) : point;
      if (!mine && event.opened) ui.toast(`${name} a etalat (${event.pts} puncte)`, 2400);
    } else if (event.t === 'close') {
      ui.play('drop');
      moves.discard = point;
      if (!mine) ui.toast(`${name} a închis!`, 2600);
    }
  }

  return {
    tick: people.tick,
    bubbleAt: people.bubbleAt,
    render(next: RemiState, ev: (TableEvent | RemiEvent)[], handle: RemiUi): void {
      ui = handle;
      S = next;
      const { game: view } = next;
      // A state with the same key keeps the prepared melds. When the player draws, the phase goes
      // from "draw" to "play", the key changes and the turn starts empty. Without a game the key
      // is empty.
      const key = view ? [next.id, next.round, next.current, view.phase].join() : '';
      if (key !== turnKey) {
        turnKey = key;
        turn = newTurn();
      }
      const moves: Moves = {};
      // All events write into one `moves` object, so a later event overrides an earlier one for
      // the same target. `S` and `ui` must already be set, because `handleEvent` returns early
      // without them.
      for (const event of ev) handleEvent(event, moves);
      draw(moves);
    },
  };
}
