import { clockTime, ROMANIA } from '../../../logic/base/time-zone.ts';
import { el } from '../../base/dom.ts';

const ZONE = { timeZone: ROMANIA } as const;
const DAY = 86_400_000;
const date = new Intl.DateTimeFormat('en-CA', { ...ZONE, dateStyle: 'short' });
const weekday = new Intl.DateTimeFormat('ro-RO', { ...ZONE, weekday: 'long' });

/** Returns a start time as text: "Astăzi, 17:00", "Mâine, 17:00" or "Vineri, 17:00". */
export function startLabel(at: number, now = Date.now()): string {
  const day = date.format(at);
  const name = weekday.format(at);
  const capital = name.charAt(0).toLocaleUpperCase('ro') + name.slice(1);
  const shown =
    day === date.format(now) ? 'Astăzi' : day === date.format(now + DAY) ? 'Mâine' : capital;
  return `${shown}, ${clockTime(at)}`;
}

const two = (value: number): string => String(value).padStart(2, '0');

export function clockText(left: number): string {
  const seconds = Math.round(Math.max(0, left) / 1000);
  const minutes = Math.floor(seconds / 60);
  const rest = two(seconds % 60);
  return minutes < 60
    ? `${minutes}:${rest}`
    : `${Math.floor(minutes / 60)}:${two(minutes % 60)}:${rest}`;
}

/** Returns the text for the time until a tournament starts. */
const countdownText = (left: number): string => (left > 0 ? clockText(left) : 'începe acum');

const clocks = new WeakMap<Element, () => string>();

/**
 * Creates a countdown. It starts from the remaining time that the server reported, so the device's
 * clock may be wrong.
 */
export function countdown(left: number, text = countdownText): HTMLElement {
  const end = Date.now() + left;
  const clock = el('time', { class: 'countdown', role: 'timer' }, text(left));
  clocks.set(clock, () => text(end - Date.now()));
  return clock;
}

export function runCountdowns(): void {
  setInterval(() => {
    for (const clock of document.querySelectorAll('.countdown')) {
      const text = clocks.get(clock)?.() ?? '';
      if (clock.textContent !== text) clock.textContent = text;
    }
  }, 500);
}
