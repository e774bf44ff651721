import { patch } from '../../logic/base/patch.ts';

// Lets players drag the rows of cards. The inertia is calculated here, because phones don't provide
// it for the scaled stage.

/** How quickly a row slows down after it was flung: its time constant in ms. */
const TAU = 325;
const CLICK_AFTER_DRAG = 60;

interface Drag {
  row: HTMLElement;
  pointer: number;
  x: number;
  scroll: number;
  moved: boolean;
  /** Screen pixels per unit of the stage. */
  scale: number;
  samples: { time: number; x: number }[];
}

let frame: number | undefined;
let drag: Drag | undefined;
let dragged = Number.NEGATIVE_INFINITY;

const maxScroll = (row: HTMLElement): number => row.scrollWidth - row.clientWidth;
const clampScroll = (row: HTMLElement, to: number): number =>
  Math.max(0, Math.min(maxScroll(row), to));

function stopGlide(): void {
  if (frame !== undefined) cancelAnimationFrame(frame);
  frame = undefined;
}

function takeOver(row: HTMLElement): void {
  row.style.scrollSnapType = 'none';
  row.style.scrollBehavior = 'auto';
  row.parentElement!.classList.add('moving');
}

/** Restores the row's scroll snapping. */
function endMotion(row: HTMLElement): void {
  row.style.scrollSnapType = '';
  row.style.scrollBehavior = '';
  row.parentElement!.classList.remove('moving');
}

/**
 * Moves a row frame by frame. `position` returns where it is after a given time, and whether it has
 * arrived.
 */
function run(row: HTMLElement, position: (ms: number) => { at: number; ended: boolean }): void {
  takeOver(row);
  const start = performance.now();
  const step = (now: number) => {
    const { at, ended } = position(Math.max(0, now - start));
    row.scrollLeft = at;
    frame = ended ? undefined : requestAnimationFrame(step);
    if (ended) endMotion(row);
  };
  frame = requestAnimationFrame(step);
}

export function glide(row: HTMLElement, target: number): void {
  stopGlide();
  const from = row.scrollLeft;
  const way = clampScroll(row, target) - from;
  if (Math.abs(way) < 1) {
    endMotion(row);
    return;
  }
  const duration = Math.min(650, Math.max(260, 180 + 9 * Math.sqrt(Math.abs(way))));
  run(row, ms => {
    const part = Math.min(1, ms / duration);
    return { at: from + way * (1 - (1 - part) ** 3), ended: part === 1 };
  });
}

/** Lets a row continue at this speed (stage units per ms) and stop at a card. */
function fling(row: HTMLElement, speed: number, step: number): void {
  stopGlide();
  const from = row.scrollLeft;
  const nearest = Math.round(from / step) * step;
  let target = Math.round((from + speed * TAU) / step) * step;
  // A short, fast swipe always moves on to the next card.
  if (Math.abs(speed) > 0.35 && target === nearest) target += Math.sign(speed) * step;
  const way = clampScroll(row, target) - from;
  if (Math.abs(way) < 1) {
    endMotion(row);
    return;
  }
  run(row, ms => {
    const left = way * Math.exp(-ms / TAU);
    const ended = Math.abs(left) <= 0.5;
    return { at: from + way - (ended ? 0 : left), ended };
  });
}

function move(event: PointerEvent): void {
  if (!drag || event.pointerId !== drag.pointer) return;
  const { row, scale, samples } = drag;
  if (!drag.moved) {
    if (Math.abs(event.clientX - drag.x) < 8) return;
    // The drag is measured from where it was recognised, so that the row doesn't jump.
    patch(drag, { moved: true, x: event.clientX, scroll: row.scrollLeft });
    takeOver(row);
    row.setPointerCapture(event.pointerId);
    return;
  }
  const end = maxScroll(row);
  let to = drag.scroll - (event.clientX - drag.x) / scale;
  if (to < 0) to /= 3;
  else if (to > end) to = end + (to - end) / 3;
  row.scrollLeft = to;
  const time = performance.now();
  samples.push({ time, x: event.clientX });
  while (samples.length > 2 && time - samples[0].time > 100) samples.shift();
}

function release(event: PointerEvent, step: () => number): void {
  if (!drag || event.pointerId !== drag.pointer) return;
  const { row, moved, samples, scale } = drag;
  drag = undefined;
  if (!moved) {
    endMotion(row);
    return;
  }
  const now = performance.now();
  dragged = now;
  const first = samples[0];
  const last = samples[samples.length - 1];
  const rested = now - last.time > 90;
  const speed = rested ? 0 : -(last.x - first.x) / Math.max(16, last.time - first.time) / scale;
  fling(row, Math.max(-9, Math.min(9, speed)), step());
}

/** Makes these rows scrollable by dragging them with a finger or the mouse. */
export function draggable(rows: HTMLElement[], scale: () => number, step: () => number): void {
  for (const row of rows)
    row.addEventListener('pointerdown', event => {
      if (drag || event.button !== 0) return;
      stopGlide();
      drag = {
        row,
        pointer: event.pointerId,
        x: event.clientX,
        scroll: row.scrollLeft,
        moved: false,
        scale: scale(),
        samples: [{ time: performance.now(), x: event.clientX }],
      };
    });
  addEventListener('pointermove', move);
  addEventListener('pointerup', event => release(event, step));
  addEventListener('pointercancel', event => release(event, step));
  // Suppresses the click that follows a drag, so that it doesn't open the card under the pointer.
  addEventListener(
    'click',
    event => {
      if (performance.now() - dragged > CLICK_AFTER_DRAG) return;
      dragged = Number.NEGATIVE_INFINITY;
      event.stopPropagation();
      event.preventDefault();
    },
    { capture: true },
  );
}
