import './turn-ring.css';
import { markup } from '../../base/dom.ts';

export interface TurnRing {
  root: SVGElement;
  /** Shows the share of the time that is left, from 1 to 0; null hides the ring. */
  show(left: number | null, low?: boolean): void;
}

/** Creates the ring around a player's avatar that shows how much time is left for the turn. */
export function turnRing(radius = 41): TurnRing {
  const length = Math.round(2 * Math.PI * radius);
  const size = 2 * (radius + 9);
  const circle = `cx="${size / 2}" cy="${size / 2}" r="${radius}"`;
  const root = markup<SVGElement>(
    `<svg class="turnRing" viewBox="0 0 ${size} ${size}" aria-hidden="true">
      <circle ${circle}/><circle class="left" ${circle} stroke-dasharray="${length}"/>
    </svg>`,
  );
  const arc = root.querySelector<SVGElement>('.left')!;
  return {
    root,
    show(left, low = false) {
      root.classList.toggle('on', left !== null);
      root.classList.toggle('low', low);
      const gone = 1 - Math.min(1, Math.max(0, left ?? 0));
      arc.style.strokeDashoffset = String(length * gone);
    },
  };
}

/** Formats the time left as minutes and seconds, such as "0:09". Rounds up to whole seconds. */
export function clockText(ms: number): string {
  const seconds = Math.ceil(Math.max(0, ms) / 1000);
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
}
