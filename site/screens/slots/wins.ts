import type { Cell } from '../../../logic/slots/engine.ts';
import { LINE_COLORS } from '../../../logic/slots/lines.ts';
import type { SpinReply } from '../../../logic/slots/reel-game.ts';
import { nameWithoutRole } from '../../../logic/slots/theme.ts';
import { el } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { config } from './config.ts';
import { geom } from './geometry.ts';
import { drawLines, eraseLines, flashMarkers } from './lines.ts';
import { msg } from './message.ts';
import { FX } from './particles.ts';
import { cellAt, centreOf, reels, visibleCells } from './reels.ts';
import { play } from './sounds.ts';
import { S } from './state.ts';
import { theme } from './theme.ts';

// Shows a win as a whole first, then each winning combination in turn until the player goes on.

type Result = SpinReply['res'];

interface Item {
  cells: Cell[];
  colour: string;
  /** Number of the pay line, or −1 if the win doesn't belong to a line. */
  line: number;
  text: string;
}

const symbolName = (role: 'scatter' | 'jackpot'): string =>
  nameWithoutRole(theme.symbols.find(symbol => symbol[role])?.name ?? '');

function itemsOf({ wins, scatter, jackpot, plinko }: Result): Item[] {
  const items = wins.map(({ line, count, symbol, amount, cells }) => ({
    cells,
    colour: LINE_COLORS[line],
    line,
    text: `Linia ${line + 1}: ${count} × ${theme.symbols[symbol].name} = ${fmt(amount)}`,
  }));
  if (scatter && (scatter.amount > 0 || plinko)) {
    const { count, cells, freeSpins } = scatter;
    const amount = fmt(scatter.amount + (plinko?.total ?? 0));
    const more = freeSpins > 0 ? ` · +${freeSpins} ROTIRI GRATUITE` : '';
    const text = `${count} × ${symbolName('scatter')} = ${amount}${more}`;
    items.push({ cells, colour: '#ffcc33', line: -1, text });
  }
  if (jackpot) {
    const { name, count, amount, cells } = jackpot;
    const text = `JACKPOT ${name}: ${count} × ${symbolName('jackpot')} = ${fmt(amount)}`;
    items.push({ cells, colour: '#ffe27a', line: -1, text });
  }
  return items;
}

/** Highlights these cells and dims all others. */
export function markCells(cells: Cell[], sparks: number): void {
  const won = new Set(cells.map(cellAt));
  for (const cell of visibleCells()) {
    cell.classList.toggle('hit', won.has(cell));
    cell.classList.toggle('dim', !won.has(cell));
  }
  const once = new Map(cells.map(cell => [cell.join(), cell]));
  for (const cell of once.values()) FX.sparkle(...centreOf(cell), sparks);
}

let cycle: ReturnType<typeof setInterval> | undefined;

export function presentWins(result: Result): void {
  clearWins();
  const items = itemsOf(result);
  if (items.length === 0) return;
  const won = items.flatMap(item => item.cells);
  markCells(won, 14);
  const lines = items.map(item => item.line).filter(line => line >= 0);
  drawLines(lines, won);
  flashMarkers(lines);
  play('win_sound');

  let shown = 0;
  cycle = setInterval(() => showItem(items[shown++ % items.length]), config.lineShowMs);
}

function showItem({ cells, colour, line, text }: Item): void {
  eraseLines();
  removeFrames();
  if (line >= 0) drawLines([line], cells);
  for (const [reel, row] of cells) {
    const style = `top:${6 + row * geom.CH}px;--line:${colour}`;
    // The frame lies behind the pictures, so that it doesn't cross any text on them.
    reels[reel].cells[0].parentElement?.prepend(el('i', { class: 'frame', style }));
  }
  if (!S.inFS) msg(text);
  play('line', true);
}

function removeFrames(): void {
  for (const { box } of reels) for (const frame of box.querySelectorAll('.frame')) frame.remove();
}

export function clearWins(): void {
  clearInterval(cycle);
  eraseLines();
  removeFrames();
  flashMarkers([]);
  for (const cell of visibleCells()) cell.classList.remove('hit', 'dim');
  for (const { box } of reels) box.classList.remove('expanded');
  for (const plate of document.querySelectorAll('#jpBoard .hitjp')) plate.classList.remove('hitjp');
}
