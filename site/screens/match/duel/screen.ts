import '../../tables/plate.css';
import './duel.css';
import type { Action, AnyGame } from '../../../../logic/match/game.ts';
import type { TableEvent } from '../../../../logic/match/table.ts';
import type { Duel, Placement } from '../../../../logic/party/duel.ts';
import { byId, el, need } from '../../../base/dom.ts';
import { rovingFocus } from '../../../base/roving.ts';
import { setText } from '../../../base/text.ts';
import { clockText } from '../../tables/turn-ring.ts';
import { LOW_MS } from '../turn.ts';
import type { TableState, Ui } from '../types.ts';
import { type Box, type DuelGrid, duelGrid, type Lines, type Mark, type MarkAt } from './grid.ts';
import { placing } from './placing.ts';

// The screen of a duel on two grids. The state says what stands on them; events add toasts, sounds
// and splashes.

export interface Shown extends Placement {
  k: number;
  down: boolean;
}

/** What both games' views tell, under common names. */
export interface DuelView extends Pick<Duel, 'phase' | 'turn' | 'first'> {
  ready: boolean[];
  ended: boolean;
  alive: number[];
  last: { seat: number; cell: number; res: string } | null;
  mine: { pieces: Placement[] | null; incoming: number[] };
  enemy: { pieces: (Shown | null)[]; shots: number[] };
  down: boolean[][];
}
interface Shot {
  seat: number;
  cell: number;
  res: 'miss' | 'hit' | 'sunk' | 'kill';
  /** Which piece it ended. */
  piece: number;
}
type Event = TableEvent | { t: string; seat?: number; first?: number };
type State = TableState<unknown, Event>;

export interface Side {
  seat: number;
  name: string | undefined;
  me: boolean;
  own: boolean;
  alive: number;
  down: boolean[];
}

interface Look {
  fleet: 'ships' | 'planes';
  lines: { me: Lines; op: Lines };
  cellName(cell: number): string;
  read(game: unknown): DuelView;
  shot(event: Event): Shot;
  /** Geometry of the pieces. */
  box(k: number, piece: Placement): Box;
  cells(k: number, piece: Placement): number[] | null;
  turned(k: number, piece: Placement): Placement;
  randomLayout(): Placement[];
  picture(k: number, piece: Placement, cell: { w: number; h: number }): HTMLElement;
  pieceName(k: number): string;
  place(layout: Placement[]): Action;
  /** The first arrow key aims at the middle itself, not beside it. */
  aimsAtMiddle?: boolean;
  panel(root: HTMLElement, side: Side, game: DuelView | undefined): void;
  ids: { panels: [string, string]; place: string; play?: string; status: string };
  words: {
    place: string;
    setUp: string;
    title: string;
    fire: string;
    fireLabel(cell?: string): string;
    aim: string;
    placedBy(name: string): string;
    shot(
      shot: Shot,
      who: { mine: boolean; seated: boolean; name: string; left: number },
    ): [string, number] | undefined;
    invalid: string;
    tip?(bad: boolean): string;
    doneLabel: string;
    enemyPlacing: string;
  };
}

/** In the middle, where the keyboard enters. */
const E5 = 44;
const EMPTY = Array<number>(100).fill(0);
/** From a piece to the lines around it. */
const INSET = 3;
/** Left and right run on across the ends of rows. */
const STEPS: Record<string, number> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -10,
  ArrowDown: 10,
};

export function duelScreen<G extends AnyGame>(look: Look) {
  const { words, lines, ids } = look;
  const { fleet, cellName } = look;
  const me = duelGrid({ id: 'gridMe', lines: lines.me, fleet, label: cellName });
  const shoot = (cell: number) => `Trage în ${cellName(cell)}`;
  const op = duelGrid({ id: 'gridOp', lines: lines.op, fleet, label: shoot });
  const enterAt = rovingFocus(need('gridOp'));
  const fireButton = need<HTMLButtonElement>('btnFire');
  let ui!: Ui<G>;
  let S: State | undefined;
  let V: DuelView | undefined;
  let layout: Placement[] = [];
  let madeFor = -1;
  let picked = -1;
  let target = -1;
  let sending = false;
  let seenMatch = -1;
  let seen: { me?: number[]; op?: number[] } = {};
  const revealed = new Set<string>();

  const seated = () => S !== undefined && S.me >= 0;
  const viewSeat = () => Math.max(0, S?.me ?? 0);
  const isPlacing = () =>
    Boolean(V && seated() && S?.phase === 'playing' && V.phase === 'place' && !V.ready[S.me]);
  const isAiming = () => V?.phase === 'play' && !V.ended && ui.myTurn();
  const nameOf = (seat = -1) => S?.seats[seat]?.name || 'Adversarul';

  /** Pieces that leave the grid or lie on others. */
  function badPieces(): Set<number> {
    const owner = new Map<number, number>();
    const bad = new Set<number>();
    layout.forEach((piece, k) => {
      const cells = look.cells(k, piece);
      if (!cells) bad.add(k);
      for (const cell of cells ?? []) {
        const other = owner.get(cell);
        if (other === undefined) owner.set(cell, k);
        else bad.add(k).add(other);
      }
    });
    return bad;
  }

  function pieceEl(grid: DuelGrid, k: number, piece: Placement, looks: string): HTMLElement {
    const box = look.box(k, piece);
    return el(
      'span',
      {
        class: `piece ${looks}`,
        dataset: { k },
        style: grid.place(box, INSET),
        title: look.pieceName(k),
      },
      look.picture(k, piece, grid.size(box, INSET)),
    );
  }

  function marksOf(shots: number[], before: number[] | undefined, mine: boolean): MarkAt[] {
    const downCells = new Set<number>();
    const shown = mine ? V?.mine.pieces : V?.enemy.pieces;
    shown?.forEach((piece, k) => {
      const down = mine ? V?.down[viewSeat()][k] : (piece as Shown | null)?.down;
      if (piece && down) for (const cell of look.cells(k, piece) ?? []) downCells.add(cell);
    });
    const last = V?.last;
    const here = last && (last.seat === viewSeat()) !== mine;
    return shots.flatMap((shot, cell) => {
      if (!shot) return [];
      const mark: Mark = shot === 1 ? 'water' : shot === 3 || downCells.has(cell) ? 'down' : 'hit';
      const fresh = before !== undefined && before[cell] !== shot;
      return [{ cell, mark, fresh, last: here && last.cell === cell ? last.res : undefined }];
    });
  }

  function drawMine(): void {
    const editing = isPlacing();
    need('gridMe').classList.toggle('placing', editing);
    need(ids.place).hidden = !editing;
    if (ids.play) need(ids.play).hidden = editing;
    const list = editing ? layout : (V?.mine.pieces ?? []);
    const bad = editing ? badPieces() : new Set();
    me.pieces.replaceChildren(
      ...list.map((piece, k) => {
        const down = !editing && V?.down[viewSeat()][k];
        const marks = [down && 'down', editing && picked === k && 'picked', bad.has(k) && 'bad'];
        return pieceEl(me, k, piece, marks.filter(Boolean).join(' '));
      }),
    );
    const turn = byId<HTMLButtonElement>('btnRotate');
    if (turn) turn.disabled = picked < 0;
    const tip = byId('pTip');
    if (tip && words.tip) setText(tip, words.tip(bad.size > 0));
    const shots = V?.mine.incoming ?? EMPTY;
    me.mark(marksOf(shots, seen.me, true));
    if (V) seen.me = shots;
  }

  function drawEnemy(): void {
    const shots = V?.enemy.shots ?? EMPTY;
    op.pieces.replaceChildren(
      ...(V?.enemy.pieces ?? []).flatMap(piece => {
        if (!piece) return [];
        const key = `${piece.k}${piece.down}`;
        const fresh = !revealed.has(key);
        revealed.add(key);
        return [
          pieceEl(op, piece.k, piece, `${piece.down ? 'down' : 'afloat'}${fresh ? ' fresh' : ''}`),
        ];
      }),
    );
    op.mark(marksOf(shots, seen.op, false));
    if (V) seen.op = shots;
    const aiming = isAiming();
    if (!aiming || shots[target]) target = -1;
    op.buttons.forEach((button, cell) => {
      button.disabled = !aiming;
      // The arrow keys come by here, too.
      button.ariaDisabled = String(shots[cell] !== 0);
      button.classList.toggle('aim', cell === target);
    });
    const waits = S?.phase === 'playing' && V?.phase === 'place';
    const note = need('opNote');
    note.hidden = !waits;
    if (!waits) return;
    const mine = isPlacing();
    note.classList.toggle('waits', !mine);
    setText(note.children[0], mine ? words.place : words.enemyPlacing);
    const small = mine ? 'în grila ta (stânga), apoi apasă GATA' : 'Începe imediat ce e gata.';
    setText(note.children[1], small);
  }

  function drawPanels(): void {
    [viewSeat(), 1 - viewSeat()].forEach((seat, i) => {
      const root = need(ids.panels[i]);
      const person = S?.seats[seat];
      root.classList.toggle('turn', V?.phase === 'play' && S?.current === seat);
      root.classList.toggle('free', !person);
      if (person) root.dataset.seat = String(seat);
      else delete root.dataset.seat;
      const side = {
        seat,
        name: person?.name,
        me: i === 0 && seated(),
        own: i === 0,
        alive: V?.alive[seat] ?? -1,
        down: V?.down[seat] ?? [],
      };
      look.panel(root, side, V);
    });
  }

  function status(): [text: string, look: string] {
    if (!S) return [words.title, ''];
    if (S.phase === 'waiting') return ['SE AȘTEAPTĂ JUCĂTORI', ''];
    if (S.phase === 'result') return ['PARTIDA S-A TERMINAT', ''];
    if (V?.phase === 'place') return [isPlacing() ? words.setUp : 'AȘTEPȚI ADVERSARUL…', 'blue'];
    if (isAiming()) return [words.aim, 'go'];
    return [`TRAGE ${nameOf(S.current).toLocaleUpperCase('ro')}`, 'red'];
  }

  function drawFire(): void {
    const editing = isPlacing();
    fireButton.disabled = sending || (editing ? badPieces().size > 0 : !isAiming() || target < 0);
    fireButton.classList.toggle('danger', !editing);
    setText(need('fireTxt'), editing ? 'GATA' : words.fire);
    const aimed = target >= 0 ? look.cellName(target) : undefined;
    fireButton.setAttribute('aria-label', editing ? words.doneLabel : words.fireLabel(aimed));
  }

  function tick(): void {
    const runs = S?.phase === 'playing' && S.current >= 0;
    const ms = ui.timeLeft();
    setText(need('timeTxt'), runs ? clockText(ms) : '');
    need('timeTxt').classList.toggle('low', runs && ms < LOW_MS && (isAiming() || isPlacing()));
  }

  function draw(): void {
    // On phones the grid that waits for fingers takes the room of both.
    const view = !seated() || S?.phase !== 'playing' ? 'both' : isPlacing() ? 'place' : 'aim';
    need('stage').dataset.view = view;
    drawMine();
    drawEnemy();
    drawPanels();
    const [text, tone] = status();
    setText(need('bMsg'), text);
    need(ids.status).dataset.tone = tone;
    drawFire();
    tick();
  }

  function hear(event: Event): void {
    if (event.t === 'ready' && seated() && event.seat !== S?.me)
      ui.toast(words.placedBy(nameOf(event.seat)), 2000);
    if (event.t === 'begin') {
      const first = (event as { first: number }).first;
      ui.toast(first === S?.me ? 'Tu tragi primul!' : `${nameOf(first)} trage primul`, 2600);
      ui.play('start');
    }
    if (event.t !== 'shot') return;
    const shot = look.shot(event);
    const mine = shot.seat === viewSeat();
    (mine ? op : me).burst(shot.cell, shot.res !== 'miss');
    ui.play(shot.res);
    const left = V?.alive[1 - shot.seat] ?? 0;
    const said = words.shot(shot, { mine, seated: seated(), name: nameOf(shot.seat), left });
    if (said) ui.toast(...said);
  }

  function render(next: State, events: Event[], handle: Ui<G>): void {
    ui = handle;
    const turned = S?.current !== next.current;
    S = next;
    V = next.game ? look.read(next.game) : undefined;
    if (next.round !== seenMatch) {
      seenMatch = next.round;
      seen = {};
      revealed.clear();
      target = picked = -1;
      enterAt(op.buttons[E5]);
    }
    if (isPlacing() && madeFor !== next.round) {
      madeFor = next.round;
      layout = look.randomLayout();
      picked = -1;
    }
    if (turned) target = -1;
    for (const event of events) hear(event);
    draw();
  }

  async function send(action: Action): Promise<void> {
    sending = true;
    drawFire();
    const reply = await ui.act(action as Parameters<typeof ui.act>[0]);
    sending = false;
    if (reply.ok && action.type === 'place') ui.play('start');
    draw();
  }

  function fire(): void {
    if (sending) return;
    if (isPlacing()) {
      if (badPieces().size > 0) ui.toast(words.invalid, 2600);
      else void send(look.place(layout));
    } else if (isAiming() && target >= 0) {
      const cell = target;
      target = -1;
      void send({ type: 'shoot', cell });
    }
  }

  function aim(cell: number): void {
    if (sending || !isAiming() || V?.enemy.shots[cell]) return;
    if (cell === target) return fire();
    target = cell;
    ui.play('sel');
    drawEnemy();
    drawFire();
  }

  function clamp(k: number, piece: Placement): Placement {
    const { rows, cols } = look.box(k, piece);
    const keep = (at: number, length: number) => Math.min(Math.max(at, 0), 10 - length);
    return { ...piece, r: keep(piece.r, rows), c: keep(piece.c, cols) };
  }

  /** Without a line of tips a notice tells why the layout can't stay so. */
  function settled(): void {
    drawMine();
    drawFire();
    if (!words.tip && badPieces().size > 0) ui.toast(words.invalid, 2600);
  }

  function turn(k: number): void {
    if (k < 0 || !isPlacing()) return;
    layout[k] = clamp(k, look.turned(k, layout[k]));
    ui.play('sel');
    settled();
  }

  placing(me, {
    layout: () => (isPlacing() ? layout : undefined),
    on(cell) {
      const there = layout.flatMap((piece, k) => (look.cells(k, piece)?.includes(cell) ? k : []));
      return there.includes(picked) ? picked : there.at(-1);
    },
    clamp,
    turn,
    select(k) {
      picked = k;
      for (const piece of me.pieces.querySelectorAll<HTMLElement>('[data-k]'))
        piece.classList.toggle('picked', Number(piece.dataset.k) === k);
      need<HTMLButtonElement>('btnRotate').disabled = false;
    },
    // The element stays: it holds the pointer.
    moved(k) {
      const piece = me.pieces.querySelector<HTMLElement>(`[data-k="${k}"]`)!;
      piece.style.cssText = me.place(look.box(k, layout[k]), INSET);
      const bad = badPieces();
      for (const each of me.pieces.querySelectorAll<HTMLElement>('[data-k]'))
        each.classList.toggle('bad', bad.has(Number(each.dataset.k)));
      drawFire();
    },
    dropped() {
      ui.play('move');
      settled();
    },
  });
  for (const button of me.buttons) button.disabled = true;
  need('gridOp').addEventListener('click', event => {
    const cell = (event.target as Element).closest<HTMLElement>('[data-cell]')?.dataset.cell;
    // A second tap fires; a double click brings two of them.
    if (cell !== undefined) aim(Number(cell));
  });
  // The keyboard aims as it goes, so that Enter fires.
  need('gridOp').addEventListener('focusin', ({ target: button }) => {
    const cell = op.buttons.indexOf(button as HTMLButtonElement);
    if (cell !== target && op.buttons[cell]?.matches(':focus-visible')) aim(cell);
  });
  need('gridOp').addEventListener('keydown', event => {
    if (!isAiming() || event.altKey || event.ctrlKey || event.metaKey) return;
    const step = STEPS[event.key];
    const fires = event.key === 'Enter' && target >= 0;
    if (!step && !fires) return;
    event.preventDefault();
    if (fires) return fire();
    const here = op.buttons.indexOf(document.activeElement as HTMLButtonElement);
    // Without a target a cell that was shot is only passed.
    const passing = target < 0 && V?.enemy.shots[here];
    const from = target >= 0 ? target : passing ? here : E5;
    const enters = target < 0 && !passing && look.aimsAtMiddle;
    const cell = enters ? E5 : Math.min(99, Math.max(0, from + step));
    op.buttons[cell].focus();
    // The focus may have been there already.
    if (cell !== target) aim(cell);
  });
  fireButton.addEventListener('click', fire);
  need('btnRotate').addEventListener('click', () => turn(picked));
  need('btnRandom').addEventListener('click', () => {
    layout = look.randomLayout();
    picked = -1;
    ui.play('move');
    drawMine();
    drawFire();
  });

  return { render, tick };
}
