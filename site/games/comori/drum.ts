import './drum.css';
import { need } from '../../base/dom.ts';
import { stageScale } from '../../base/stage.ts';

// The background picture shows a drum with five curved windows. Each reel is clipped to the shape
// of its window, but slightly wider, so that the drum's frame covers the edges.

/**
 * The left and right edges of each window at the heights 310, 555 and 770, in stage coordinates.
 */
const WINDOWS = [
  { left: [405, 358, 397], right: [598, 572, 593] },
  { left: [630, 605, 615], right: [833, 825, 829] },
  { left: [852, 850, 853], right: [1060, 1068, 1059] },
  { left: [1081, 1094, 1081], right: [1293, 1322, 1303] },
  { left: [1312, 1345, 1325], right: [1515, 1559, 1525] },
];
const [TOP, MIDDLE, BOTTOM] = [268, 555, 808];
const SPARE = 4;

/**
 * Returns the x coordinate of a window's edge at height `y`: two parabolas that meet in the middle.
 */
function edgeAt([top, middle, bottom]: number[], y: number): number {
  const [end, height] = y < MIDDLE ? [top, 245] : [bottom, 215];
  return middle + (end - middle) * ((y - MIDDLE) / height) ** 2;
}

function outline({ left, right }: (typeof WINDOWS)[number]): [x: number, y: number][] {
  const heights = Array.from({ length: 31 }, (_, i) => TOP + (i * (BOTTOM - TOP)) / 30);
  return [
    ...heights.map((y): [number, number] => [edgeAt(right, y) + SPARE, y]),
    ...heights.reverse().map((y): [number, number] => [edgeAt(left, y) - SPARE, y]),
  ];
}

export function shapeWindows(): void {
  const stage = need('stage').getBoundingClientRect();
  const scale = stageScale();
  document.querySelectorAll<HTMLElement>('.reel > .win').forEach((window, reel) => {
    const box = window.getBoundingClientRect();
    const own = box.width / window.offsetWidth;
    const points = outline(WINDOWS[reel]).map(([x, y]) => {
      const local = [x * scale + stage.left - box.left, y * scale + stage.top - box.top];
      return local.map(length => `${(length / own).toFixed(1)}px`).join(' ');
    });
    window.style.clipPath = `polygon(${points.join(',')})`;
  });
}
