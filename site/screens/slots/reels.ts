import { randomInt } from '../../../logic/base/chance.ts';
import { patch } from '../../../logic/base/patch.ts';
import type { Cell, Grid } from '../../../logic/slots/engine.ts';
import { el, need } from '../../base/dom.ts';
import { reducedMotion, wait } from '../../base/motion.ts';
import { toStage } from '../../base/stage.ts';
import { config } from './config.ts';
import { geom, reelLeft } from './geometry.ts';
import { play } from './sounds.ts';
import { blurredPicture, sharpPicture } from './symbols.ts';
import { theme } from './theme.ts';

// Draws the reels. Each is a strip of four pictures: one above the visible window and three in it.
// The strip moves down; after every whole cell, the lowest picture returns to the top with the next
// symbol.

type Held = readonly boolean[] | null | undefined;

interface Reel {
  box: HTMLElement;
  cells: HTMLImageElement[];
  symbols: number[];
  /** How far the strip has moved towards the next cell, from 0 to 1. */
  moved: number;
  /** Cells per millisecond. */
  speed: number;
  state: 'idle' | 'spinning' | 'stopping';
  /** Symbols that still have to enter from the top before the reel stops. */
  queue: number[];
  landed?: () => void;
}

const SCATTER = theme.symbols.findIndex(symbol => symbol.scatter);
const { curve = 0 } = theme;
const drum = curve ? theme.drum : undefined;

export const reels: Reel[] = [];

const anySymbol = (): number => randomInt(theme.symbols.length, Math.random);

/**
 * Builds the reels. `pressed` is called with the number of the reel that the player presses, and
 * with the event unless it was a screen reader.
 */
export function buildReels(pressed: (reel: number, press?: PointerEvent) => void): void {
  const stage = need('reels');
  stage.style.setProperty('--cell', `${geom.CH}px`);
  stage.style.setProperty('--gap', `${geom.RG}px`);
  for (let i = 0; i < 5; i++) {
    const cells = Array.from({ length: 4 }, () =>
      el('img', { class: 'cell', alt: '', decoding: 'sync', draggable: 'false' }),
    );
    const strip = el('div', { class: 'strip' }, ...cells);
    if (drum) strip.style.perspective = `${drum.persp ?? 700}px`;
    const window = el('div', { class: 'win' }, strip);
    const size = `width:${geom.RW}px;height:${3 * geom.CH + 10}px`;
    const boxStyle = `left:${reelLeft(i)}px;top:${geom.RY}px;${size}`;
    const tag = el('div', { class: 'holdTag' }, 'HOLD');
    const box = el('div', { class: 'reel', style: boxStyle }, window, tag);
    // Reacts before the tap ends: while one thumb holds the reel, the other may already press START.
    box.addEventListener('pointerdown', event => event.button === 0 && pressed(i, event));
    // A click without a pointer comes from a screen reader.
    box.addEventListener('click', ({ detail }) => detail === 0 && pressed(i));
    // The browser's menu would end the press of a thumb that rests on the reel.
    box.addEventListener('contextmenu', event => event.preventDefault());
    reels.push({ box, cells, symbols: [], moved: 0, speed: 0, state: 'idle', queue: [] });
    stage.append(box);
  }
}

export function showGrid(grid: Grid, some = reels): void {
  for (const reel of some) {
    reel.symbols = [anySymbol(), ...grid[reels.indexOf(reel)]];
    reel.cells.forEach((cell, k) => {
      cell.src = sharpPicture(reel.symbols[k]);
    });
    draw(reel);
  }
}

/** Returns the CSS transform for a cell on the drum; `rows` is its distance from the middle row. */
function transformAt(rows: number): string {
  const { CH } = geom;
  if (!curve) return `translate3d(0,${(rows + 1) * CH}px,0)`;
  const turn = rows * curve;
  const y = CH + (1.5 * CH * Math.sin(turn)) / Math.sin(1.5 * curve);
  const away = 1 - Math.cos(turn);
  if (!drum) return `translate3d(0,${y}px,0) scale(${1 - 0.45 * away},${Math.cos(turn)})`;
  return `translate3d(0,${y}px,${-1.2 * CH * away}px) rotateX(${-turn * (drum.tilt ?? 1)}rad)`;
}

function draw({ cells, moved }: Reel): void {
  cells.forEach((cell, k) => {
    cell.style.transform = transformAt(k - 2 + moved);
  });
  // Symbols fade while they enter or leave at the edge of the drum.
  cells[0].style.opacity = String(Math.min(1, 2 * moved));
  cells[3].style.opacity = String(Math.min(1, 2 * (1 - moved)));
  cells[1].style.opacity = '1';
}

// ---------- Turning ----------

let running = false;
let last = 0;

function run(): void {
  if (running) return;
  running = true;
  last = 0;
  requestAnimationFrame(tick);
}

function tick(time: number): void {
  // Limits the time step, so that the reels don't jump after the page was blocked for a moment.
  const dt = last ? Math.min(50, time - last) : 0;
  last = time;
  for (const reel of reels) if (reel.state !== 'idle') turn(reel, dt);
  running = reels.some(reel => reel.state !== 'idle');
  if (running) requestAnimationFrame(tick);
}

function turn(reel: Reel, dt: number): void {
  reel.speed = Math.min(config.spinSpeed, reel.speed + (config.spinSpeed * dt) / 150);
  reel.moved += reel.speed * dt;
  while (reel.moved >= 1) {
    reel.moved -= 1;
    addSymbol(reel);
    if (reel.state === 'stopping' && reel.queue.length === 0) return land(reel);
  }
  draw(reel);
}

/** Moves the lowest picture to the top, with the next symbol. */
function addSymbol(reel: Reel): void {
  const next = reel.queue.shift();
  const symbol = next ?? anySymbol();
  const cell = reel.cells.pop()!;
  reel.cells.unshift(cell);
  reel.symbols.pop();
  reel.symbols.unshift(symbol);
  cell.src = next === undefined ? blurredPicture(symbol) : sharpPicture(symbol);
}

function land(reel: Reel): void {
  patch(reel, { moved: 0, speed: 0, state: 'idle' });
  reel.box.classList.remove('spin', 'tease', 'windup');
  for (const row of [1, 2, 3])
    if (reel.symbols[row] === SCATTER) {
      reel.cells[row].classList.add('land');
      play('line', true);
    }
  reel.box.classList.add('bounce');
  play('roll_stop_click', true);
  draw(reel);
  const { landed } = reel;
  reel.landed = undefined;
  landed?.();
}

// ---------- One spin ----------

let started = 0;
let fast = false;
let result: Grid | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

function start(reel: Reel): void {
  reel.state = 'spinning';
  reel.speed = 0;
  reel.box.classList.remove('bounce');
  reel.box.classList.add('spin', 'windup');
  for (const cell of reel.cells) cell.classList.remove('land');
}

const notHeld = (held: Held): Reel[] => reels.filter((_, i) => !held?.[i]);

/** Starts the reels before their result is known; `runReels` stops them later. */
export function beginReels(held: Held): void {
  if (reducedMotion()) return fadeReels(notHeld(held), 0.35);
  started = performance.now();
  fast = false;
  result = undefined;
  notHeld(held).forEach(start);
  run();
}

/** Stops the turning reels from left to right, so that they show this grid. */
export function runReels(grid: Grid, held: Held): Promise<void> {
  const order = notHeld(held);
  if (reducedMotion()) return fadeInResult(grid, order);
  result = grid;
  for (const reel of order) if (reel.state === 'idle') start(reel);
  run();
  return new Promise(done => {
    if (order.length === 0) done();
    order.forEach((reel, index) => {
      const next = order[index + 1];
      reel.landed = next ? () => stopNext(next) : done;
    });
    if (fast) order.forEach(requestStop);
    else {
      const since = performance.now() - started;
      timer = setTimeout(requestStop, Math.max(60, config.reelStopFirst - since), order[0]);
    }
  });
}

const FADE_MS = 200;

function fadeReels(some: Reel[], opacity: number): void {
  for (const { cells } of some)
    cells[0].parentElement!.animate({ opacity }, { duration: FADE_MS, fill: 'forwards' });
}

/**
 * Replaces the rotation for players who prefer reduced motion: the reels fade out and return with
 * the result.
 */
async function fadeInResult(grid: Grid, some: Reel[]): Promise<void> {
  await wait(FADE_MS);
  showGrid(grid, some);
  fadeReels(some, 1);
  play('roll_stop_click', true);
  await wait(FADE_MS);
}

/** Stops the next reel. If two scatter symbols have landed, it turns longer to create suspense. */
function stopNext(next: Reel): void {
  if (next.state !== 'spinning') return;
  const tease = !fast && restingScatters() >= 2;
  next.box.classList.toggle('tease', tease);
  timer = setTimeout(requestStop, tease ? config.teaseMs : config.reelStopGap - 120, next);
}

const restingScatters = (): number =>
  reels
    .filter(reel => reel.state === 'idle')
    .flatMap(reel => reel.symbols.slice(1))
    .filter(symbol => SCATTER >= 0 && symbol === SCATTER).length;

function requestStop(reel: Reel): void {
  if (reel.state !== 'spinning' || !result) return;
  const [top, middle, bottom] = result[reels.indexOf(reel)];
  reel.queue = [bottom, middle, top, anySymbol()];
  reel.state = 'stopping';
}

/**
 * Stops all reels early at the player's request. Ignores requests right after the start, because
 * they may come from a double tap on START.
 */
export function stopAll(): void {
  if (performance.now() - started < 450) return;
  fast = true;
  if (!result) return;
  clearTimeout(timer);
  for (const reel of reels) {
    reel.box.classList.remove('tease');
    requestStop(reel);
  }
}

// ---------- Cells ----------

export const cellAt = ([reel, row]: Cell): HTMLImageElement => reels[reel].cells[row + 1];

/**
 * Returns the centre of a cell in stage coordinates. It is measured, because some pages move their
 * reels.
 */
export function centreOf([reel, row]: Cell): [x: number, y: number] {
  const { box } = reels[reel];
  const { left, top, width } = box.getBoundingClientRect();
  const down = ((10 + (row + 0.5) * geom.CH) * width) / box.offsetWidth;
  const { x, y } = toStage({ clientX: left + width / 2, clientY: top + down });
  return [x, y];
}

export const visibleCells = (): HTMLImageElement[] => reels.flatMap(reel => reel.cells.slice(1));
