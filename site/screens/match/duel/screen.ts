import '../../tables/plate.css';
import './duel.css';
import type { Action, AnyGame } from '../../../../logic/match/game.ts';
import type { Placement } from '../../../../logic/party/duel.ts';
import { byId, el, need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import { clockText } from '../../tables/turn-ring.ts';
import { LOW_MS } from '../turn.ts';
import type { TableState, Ui } from '../types.ts';
import { aiming } from './aiming.ts';
import type { DuelEvent, DuelGame, DuelView } from './game.ts';
import { type DuelGrid, duelGrid } from './grid.ts';
import { placing } from './placing.ts';

// The screen of a duel on two grids. The state determines what is drawn; events only add notices,
// sounds and splash animations.

type State = TableState<unknown, DuelEvent>;

export function duelScreen<G extends AnyGame>(look: DuelGame) {
  const { words, lines, ids, fleet, cellName } = look;
  const me = duelGrid({ id: 'gridMe', lines: lines.me, fleet, label: cellName });
  const shoot = (cell: number) => `Trage în ${cellName(cell)}`;
  const op = duelGrid({ id: 'gridOp', lines: lines.op, fleet, label: shoot });
  const fireButton = need<HTMLButtonElement>('btnFire');
  let ui!: Ui<G>;
  let S: State | undefined;
  let V: DuelView | undefined;
  /** The match for which the initial random layout was created. */
  let layoutMatch = '';
  let seenMatch = '';
  const revealed = new Set<string>();

  const seated = () => S !== undefined && S.me >= 0;
  const viewSeat = () => Math.max(0, S?.me ?? 0);
  const isPlacing = () =>
    Boolean(V && seated() && S?.phase === 'playing' && V.phase === 'place' && !V.ready[S.me]);
  const isAiming = () => V?.phase === 'play' && !V.ended && ui.myTurn();
  const nameOf = (seat = -1) => S?.seats[seat]?.name || 'Adversarul';

  function pieceEl(grid: DuelGrid, k: number, piece: Placement, looks: string): HTMLElement {
    const box = look.box(k, piece);
    const title = look.pieceName(k);
    return el(
      'span',
      { class: `piece ${looks}`, dataset: { k }, style: grid.boxStyle(box), title },
      look.picture(k, piece, grid.size(box)),
    );
  }

  function drawMarks(grid: DuelGrid, seat: number, known?: DuelView['mine' | 'enemy']): void {
    const pieces: (Placement | null)[] = known?.pieces ?? [];
    const lost = pieces.flatMap((piece, k) =>
      piece && V?.down[seat][k] ? (look.cells(k, piece) ?? []) : [],
    );
    const last = V?.last?.seat === 1 - seat ? V.last : undefined;
    grid.mark(known?.shots, new Set(lost), last);
  }

  function drawMine(): void {
    const editing = isPlacing();
    need('gridMe').classList.toggle('placing', editing);
    need(ids.place).hidden = !editing;
    if (ids.play) need(ids.play).hidden = editing;
    const list = editing ? layout.pieces() : (V?.mine.pieces ?? []);
    const bad = editing ? layout.badPieces() : new Set();
    me.pieces.replaceChildren(
      ...list.map((piece, k) => {
        const down = !editing && V?.down[viewSeat()][k];
        const picked = editing && layout.picked() === k;
        const marks = [down && 'down', picked && 'picked', bad.has(k) && 'bad'];
        return pieceEl(me, k, piece, marks.filter(Boolean).join(' '));
      }),
    );
    const tip = byId('pTip');
    if (tip && words.tip) setText(tip, words.tip(bad.size > 0));
    drawMarks(me, viewSeat(), V?.mine);
  }

  function drawEnemy(): void {
    op.pieces.replaceChildren(
      ...(V?.enemy.pieces ?? []).flatMap(piece => {
        if (!piece) return [];
        const key = `${piece.k}${piece.down}`;
        const fresh = !revealed.has(key);
        revealed.add(key);
        const looks = `${piece.down ? 'down' : 'afloat'}${fresh ? ' fresh' : ''}`;
        return pieceEl(op, piece.k, piece, looks);
      }),
    );
    drawMarks(op, 1 - viewSeat(), V?.enemy);
    aim.show(isAiming(), V?.enemy.shots);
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
    const target = aim.target();
    fireButton.disabled = ui.sending() || (editing ? layout.badPieces().size > 0 : target < 0);
    fireButton.classList.toggle('danger', !editing);
    setText(need('fireTxt'), editing ? 'GATA' : words.fire);
    const aimed = target >= 0 ? cellName(target) : undefined;
    fireButton.setAttribute('aria-label', editing ? words.doneLabel : words.fireLabel(aimed));
  }

  function tick(): void {
    const runs = S?.phase === 'playing' && S.current >= 0;
    const ms = ui.timeLeft();
    setText(need('timeTxt'), runs ? clockText(ms) : '');
    need('timeTxt').classList.toggle('low', runs && ms < LOW_MS && (isAiming() || isPlacing()));
  }

  function draw(): void {
    // During the player's match, phones enlarge one grid: the player's own while its pieces are
    // being placed, afterwards the opponent's.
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

  function handleEvent(event: DuelEvent): void {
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
    const notice = words.shot(shot, { mine, seated: seated(), name: nameOf(shot.seat), left });
    if (notice) ui.toast(...notice);
  }

  function render(next: State, events: DuelEvent[], handle: Ui<G>): void {
    ui = handle;
    S = next;
    V = next.game ? look.read(next.game) : undefined;
    const match = `${next.id}/${next.round}`;
    if (match !== seenMatch) {
      seenMatch = match;
      revealed.clear();
      me.begin();
      op.begin();
      aim.begin();
    }
    if (isPlacing() && layoutMatch !== match) {
      layoutMatch = match;
      layout.renew();
    }
    for (const event of events) handleEvent(event);
    draw();
  }

  async function send(action: Action): Promise<void> {
    const answer = ui.act(action as Parameters<typeof ui.act>[0]);
    drawFire();
    const reply = await answer;
    if (!reply.ok) draw();
    else if (action.type === 'place') ui.play('start');
  }

  const layout = placing(me, look, {
    open: isPlacing,
    dragged: drawFire,
    settled(sound) {
      ui.play(sound);
      drawMine();
      drawFire();
      // If the screen has no text line for tips, a notice says that the layout is invalid.
      if (!words.tip && layout.badPieces().size > 0) ui.toast(words.invalid, 2600);
    },
  });
  for (const button of me.buttons) button.disabled = true;
  const aim = aiming(op, {
    atMiddle: look.aimsAtMiddle,
    sending: () => ui.sending(),
    aimed() {
      ui.play('sel');
      drawEnemy();
      drawFire();
    },
    shoot: cell => void send({ type: 'shoot', cell }),
  });
  fireButton.addEventListener('click', () => {
    if (isPlacing()) void send(look.place(layout.pieces()));
    else aim.fire();
  });

  return { render, tick };
}
