/*
 * Starts the planes game once the player's profile is ready. The general duel screen does the
 * drawing and placing; the object given to it translates the engine's planes, cells and shots into
 * its terms and supplies the Romanian texts. The match screen then runs the engine with that
 * screen, and returns the handle that the page's own buttons use. Those buttons mostly press other
 * buttons of the page, so that each action has one implementation.
 */
import '../../base/scene.css';
import './avioane.css';
import '../../screens/match/board.css';
import { AvioaneEngine, type AvioaneView } from '../../../logic/party/avioane.ts';
import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { VeskProfile } from '../../player/profile.ts';
import { playComputer } from '../../screens/match/duel/computer.ts';
import type { Side } from '../../screens/match/duel/game.ts';
import { duelScreen } from '../../screens/match/duel/screen.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import type { Ui } from '../../screens/match/types.ts';
import { LINES } from './lines.ts';
import { planeEl } from './plane.ts';

const { PLANES, boxOf, cellsOf, randomLayout } = AvioaneEngine;

/**
 * Columns are letters and rows count from 1: cell 23 is column 3 of row 2, counted from 0, so it
 * is "D3".
 */
const cellName = (cell: number): string => 'ABCDEFGHIJ'[cell % 10] + (Math.floor(cell / 10) + 1);

function panel(root: HTMLElement, side: Side): void {
  const heading = !side.own ? 'ADVERSAR:' : side.me ? 'TU:' : 'JUCĂTOR 1:';
  // A negative count means that the number isn't known yet, and the panel then shows the full
  // fleet.
  const alive = side.alive < 0 ? PLANES : side.alive;
  const planes = Array.from({ length: PLANES }, (_, k) => {
    const down = side.down[k];
    const label = `Avionul ${k + 1}: ${down ? 'doborât' : 'în aer'}`;
    return el('span', { class: down && 'down', role: 'img', 'aria-label': label }, planeEl());
  });
  root.replaceChildren(
    el('b', {}, heading),
    el('strong', {}, alive),
    el('small', {}, alive === 1 ? 'AVION' : 'AVIOANE'),
    fitLine(el('p', side.name ? { 'data-noi18n': true } : {}, side.name ?? 'Loc liber')),
    ...(side.name ? [el('i', { class: 'tag' }, side.me ? 'TU' : 'JUCĂTOR')] : []),
    el('div', { class: 'planes' }, ...planes),
  );
}

void VeskProfile.ready().then(() => {
  const screen = duelScreen<typeof AvioaneEngine.Game>({
    fleet: 'planes',
    lines: LINES,
    cellName,
    read(game) {
      // The engine's names differ from the duel screen's: `incoming` are the shots at the player's
      // own board, and `dead` becomes `down`. The rest of the view passes through unchanged.
      const { mine, enemy, dead, ...view } = game as AvioaneView;
      return {
        ...view,
        mine: { pieces: mine.planes, shots: mine.incoming },
        enemy: { pieces: enemy.planes, shots: enemy.shots },
        down: dead,
      };
    },
    shot(event) {
      const { seat, cell, res, plane } = event as unknown as NonNullable<AvioaneView['last']>;
      return { seat, cell, res, piece: plane };
    },
    box(_, { r, c, d }) {
      const [rows, cols] = boxOf(d);
      return { r, c, rows, cols };
    },
    // A plane for which the engine gives no cells results in null instead of a list.
    cells: (_, plane) => cellsOf(plane)?.map(({ cell }) => cell) ?? null,
    /** Rotates a plane clockwise around its centre. */
    turned(_, { r, c, d }) {
      // A quarter turn swaps the sides of the box, so its corner has to move to keep the centre.
      // If the box goes from 4 × 5 to 5 × 4 at row 2, column 3, the corner moves by −0.5 and +0.5,
      // and rounding gives row 2, column 4.
      const next = (d + 1) % 4;
      const [rows, cols] = boxOf(d);
      const [high, wide] = boxOf(next);
      return {
        r: Math.round(r + (rows - high) / 2),
        c: Math.round(c + (cols - wide) / 2),
        d: next,
      };
    },
    randomLayout: () => randomLayout(),
    picture: (_, { d }) => planeEl(d) as HTMLElement,
    pieceName: k => `Avionul ${k + 1}`,
    place: planes => ({ type: 'place', planes }),
    aimsAtMiddle: true,
    panel,
    ids: { panels: ['sideMe', 'sideOp'], place: 'placeBar', status: 'turnPill' },
    words: {
      place: 'Așază-ți avioanele',
      setUp: 'AȘAZĂ-ȚI AVIOANELE',
      title: 'AVIOANE PE HÂRTIE',
      fire: 'ATACĂ',
      // Without a chosen cell the label names just the action.
      fireLabel: cell => (cell ? `Atacă ${cell}` : 'Atacă'),
      aim: 'RÂNDUL TĂU!',
      placedBy: name => `${name} și-a așezat avioanele`,
      // Gives the message for a shot, or undefined if it needs none. A hit is announced only to
      // the player who fired it, while a downed plane is announced to both players and to
      // watchers.
      shot({ res, cell }, { mine, seated, name, left }) {
        if (res === 'hit' && mine && seated)
          return [`LOVIT la ${cellName(cell)}! Caută-i capul.`, 1800];
        if (res !== 'kill') return undefined;
        if (!seated) return [`${name} a doborât un avion!`, 2400];
        if (!mine) return [`${name} ți-a doborât un avion!`, 2400];
        // `left` is 0 after the last plane, which has its own sentence.
        const rest = left
          ? `Mai are ${left} ${left === 1 ? 'avion' : 'avioane'}`
          : 'Le-ai doborât pe toate!';
        return [`DOBORÂT! ${rest}`, 2400];
      },
      invalid: 'Avioanele nu au voie să se suprapună sau să iasă din grilă.',
      tip: bad =>
        bad
          ? 'Avioanele roșii se suprapun: mută-le'
          : 'Trage avioanele cu degetul · atinge un avion ca să-l rotești',
      doneLabel: 'Gata, am așezat avioanele',
      enemyPlacing: 'Adversarul își așază avioanele…',
    },
  });
  const ui: Ui<typeof AvioaneEngine.Game> = MatchUI.start({
    game: 'avioane',
    title: 'Avioane',
    Engine: AvioaneEngine,
    render: screen.render,
    tick: screen.tick,
    resultDelay: () => 1600,
    lobbyLine: () => 'Câte 3 avioane, grilă 10 × 10',
    // Seat 0 or the player's own seat speaks on the left, the other on the right. Watchers have a
    // negative `me`, so for them seat 0 is on the left.
    bubbleAt: (seat, S) => (seat === Math.max(0, S.me) ? [136, 300] : [1788, 300]),
    sounds: {
      start: 'deal',
      move: 'chip',
      sel: 'chip',
      miss: 'chip',
      hit: 'allin',
      kill: 'allin',
      win: 'win',
      lose: 'fold',
    },
  });

  const press = (id: string, act: () => void) => need(id).addEventListener('click', act);
  const closeResult = () => need('rAgain').click();
  // The result is closed first, so that it doesn't stay open with the lobby.
  const tables = () => {
    closeResult();
    need('btnLobby').click();
  };
  press('btnRules', () => need('btnInfo').click());
  press('btnMulti', tables);
  press('btnCpu', () => {
    void playComputer(ui, 'Toate mesele sunt ocupate acum: alege una din MULTIPLAYER.');
  });
  press('btnNew', () => {
    // What a new game means depends on the table. Without a state the lobby opens; a watcher takes
    // a free seat, or gets the lobby if there is none. A seated player can't start a game by hand,
    // so the button just explains what the table is waiting for.
    const { S } = ui;
    if (!S) tables();
    else if (S.me < 0) {
      if (S.seats.some(seat => !seat)) void ui.sit(null);
      else tables();
    } else if (S.phase === 'result') {
      // The next game starts by itself, so closing the result is enough.
      closeResult();
      ui.toast('Partida următoare începe în câteva secunde.', 2400);
    } else if (S.phase === 'playing')
      ui.toast('Partida e în curs: termin-o întâi (sau alege altă masă din MULTIPLAYER).', 3200);
    else ui.toast('Partida începe imediat ce intră adversarul.', 2400);
  });
});
