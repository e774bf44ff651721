/*
 * Once the player's profile is ready, builds the shared duel screen for the ship game and then
 * starts the match UI with that screen's render and tick. The functions given to the duel screen
 * translate both ways: engine views and shot events become general pieces and shots, and a
 * finished layout becomes a `place` action. The side panels and the Romanian messages are also
 * made here, from the engine's fleet table.
 */
import '../../base/scene.css';
import './navala.css';
import '../../screens/match/board.css';
import { NavalaEngine, type NavalaView } from '../../../logic/party/navala.ts';
import { rootHref } from '../../base/addresses.ts';
import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { VeskProfile } from '../../player/profile.ts';
import { playComputer } from '../../screens/match/duel/computer.ts';
import type { Side } from '../../screens/match/duel/game.ts';
import { duelScreen } from '../../screens/match/duel/screen.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import type { Ui } from '../../screens/match/types.ts';
import { LINES } from './lines.ts';

const { FLEET, cellsOf, randomLayout } = NavalaEngine;

/**
 * The tens digit picks the letter and the units digit the number, counted from 1: cell 37 is D8,
 * cell 99 is J10. The inner parentheses make the addition numeric before the text is joined.
 */
const cellName = (cell: number): string => 'ABCDEFGHIJ'[Math.floor(cell / 10)] + ((cell % 10) + 1);

const shipPicture = (k: number): HTMLImageElement =>
  el('img', { src: rootHref(`games/navala/img/ship${k}.webp`), alt: '', draggable: 'false' });

function panel(root: HTMLElement, side: Side, game?: { hits?: number[][] }): void {
  const heading = !side.own ? 'INAMICUL' : side.me ? 'FLOTA TA' : 'FLOTA 1';
  // A negative count means that there is no number to show yet, so the full fleet is displayed.
  const alive = side.alive < 0 ? FLEET.length : side.alive;
  const ships = FLEET.map(({ name, len }, k) => {
    const down = side.down[k];
    // Without `hits` the count falls back to 0. Once `hits` exists, it must have a row for this
    // seat, because that lookup is not optional.
    const hits = game?.hits?.[side.seat][k] ?? 0;
    const label = down
      ? `${name}: scufundat`
      : `${name}: ${hits} ${hits === 1 ? 'lovitură' : 'lovituri'} din ${len}`;
    const picture = shipPicture(k);
    picture.style.width = `${23 * len}px`;
    // Lights the first pips by number of hits, not by where the ship was struck: 2 hits on a ship
    // of 5 light the first two.
    const pips = Array.from({ length: len }, (_, i) => el('i', { class: i < hits && 'on' }));
    return el(
      'div',
      { class: `ship${down ? ' down' : ''}` },
      el('span', {}, name),
      picture,
      el('div', { class: 'pips', role: 'img', 'aria-label': label }, ...pips),
    );
  });
  root.replaceChildren(
    el('b', {}, heading),
    fitLine(el('small', side.name ? { 'data-noi18n': true } : {}, side.name ?? 'Loc liber')),
    el('strong', { class: 'amount' }, alive),
    el('small', {}, alive === 1 ? 'NAVĂ RĂMASĂ' : 'NAVE RĂMASE'),
    ...ships,
  );
}

void VeskProfile.ready().then(() => {
  const screen = duelScreen<typeof NavalaEngine.Game>({
    fleet: 'ships',
    lines: LINES,
    cellName,
    read(game) {
      // These three fields are renamed below; the rest of the view passes through unchanged.
      const { mine, enemy, sunk, ...view } = game as NavalaView;
      return {
        ...view,
        mine: { pieces: mine.ships, shots: mine.incoming },
        enemy: { pieces: enemy.ships, shots: enemy.shots },
        down: sunk,
      };
    },
    shot(event) {
      // The cast is not checked at run time: the event must carry the same fields as the view's
      // `last`.
      const { seat, cell, res, ship } = event as unknown as NonNullable<NavalaView['last']>;
      return { seat, cell, res, piece: ship };
    },
    // A truthy `d` means vertical: a ship of length 4 then covers 4 rows and 1 column, otherwise 1
    // row and 4 columns.
    box: (k, { r, c, d }) => ({ r, c, rows: d ? FLEET[k].len : 1, cols: d ? 1 : FLEET[k].len }),
    cells: (k, ship) => cellsOf(ship, FLEET[k].len),
    /** Rotates a ship by 90° around its middle cell. */
    turned(k, { r, c, d }) {
      // For length 4 the pivot is cell 1. A horizontal ship at r 5, c 3 turns to r 4, c 4, so cell
      // (5, 4) stays covered, and a second turn restores the start. Near an edge the result can
      // leave the grid, for example r −1 from row 0.
      const pivot = Math.floor((FLEET[k].len - 1) / 2);
      return d ? { r: r + pivot, c: c - pivot, d: 0 } : { r: r - pivot, c: c + pivot, d: 1 };
    },
    randomLayout: () => randomLayout(),
    picture(k, { d }, { w, h }) {
      const picture = shipPicture(k);
      // The picture lies horizontally, so a vertical ship needs its sides swapped before the
      // rotation.
      const [wide, high] = d ? [h, w] : [w, h];
      // Turning by 90° around the top left corner puts the picture to the left of its box; the
      // shift by `w` brings it back in.
      picture.style.cssText = `width:${wide}px;height:${high}px;${d ? `transform:translateX(${w}px) rotate(90deg)` : ''}`;
      return picture;
    },
    pieceName: k => `${FLEET[k].name} (${FLEET[k].len})`,
    place: ships => ({ type: 'place', ships }),
    panel: (root, side, game) => panel(root, side, game as { hits?: number[][] } | undefined),
    ids: { panels: ['fleetMe', 'fleetOp'], place: 'placeBtns', play: 'playBtns', status: 'status' },
    words: {
      place: 'Așază-ți flota',
      setUp: 'AȘAZĂ-ȚI FLOTA',
      title: 'BĂTĂLIA NAVALĂ',
      fire: 'FOC!',
      fireLabel: cell => (cell ? `Foc în ${cell}` : 'Foc'),
      aim: 'RÂNDUL TĂU: FOC!',
      placedBy: name => `${name} și-a așezat flota`,
      // A viewer without a seat gets the third-person text, so `seated` is tested before `mine`.
      // Misses, and hits that the player did not score, give no message.
      shot({ res, cell, piece }, { mine, seated, name, left }) {
        if (res === 'hit' && mine && seated) return [`LOVIT la ${cellName(cell)}!`, 1500];
        if (res !== 'sunk') return undefined;
        const ship = FLEET[piece].name;
        if (!seated) return [`${name} a scufundat un ${ship.toLowerCase()}`, 2600];
        // The suffix forms the definite noun, as in submarin, submarinul; it suits names that end
        // in a consonant.
        if (!mine) return [`${name} ți-a scufundat ${ship.toLowerCase()}ul!`, 2600];
        const rest = left
          ? `Mai are ${left} ${left === 1 ? 'navă' : 'nave'}`
          : 'Toată flota e la fund!';
        return [`${ship.toLocaleUpperCase('ro')} SCUFUNDAT! ${rest}`, 2600];
      },
      invalid: 'Navele nu au voie să se suprapună.',
      doneLabel: 'Gata, am așezat flota',
      enemyPlacing: 'Adversarul își așază flota…',
    },
  });
  const ui: Ui<typeof NavalaEngine.Game> = MatchUI.start({
    game: 'navala',
    title: 'Bătălia navală',
    Engine: NavalaEngine,
    render: screen.render,
    tick: screen.tick,
    resultDelay: () => 1600,
    // Fixed text, unlike the panels, which count the ships from `FLEET`; a change to the fleet
    // must be repeated here.
    lobbyLine: () => '5 nave, grilă 10 × 10',
    // A negative `S.me` counts as seat 0, so a viewer without a seat sees that seat's bubble on
    // the left.
    bubbleAt: (seat, S) => (seat === Math.max(0, S.me) ? [75, 300] : [1845, 300]),
    sounds: {
      start: 'deal',
      move: 'chip',
      sel: 'chip',
      miss: 'chip',
      hit: 'allin',
      sunk: 'allin',
      win: 'win',
      lose: 'fold',
    },
  });
  need('btnCpu').addEventListener('click', () => {
    void playComputer(ui, 'Toate mesele sunt ocupate acum: alege una din lista meselor.');
  });
});
