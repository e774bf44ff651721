import './bar-line.css';
import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { clockText } from './turn-ring.ts';

/** What the top bar may have to say, the most urgent first: own line, other players, own seat. */
const MATTERS = ['line', 'people', 'seat'] as const;
type Matter = (typeof MATTERS)[number];

interface Said {
  text: string;
  button?: readonly [label: string, press: () => void];
  /** Until when a clock beside the text runs. */
  ends?: number;
}
const TICK_MS = 250;

const said = new Map<Matter, Said>();
let line: HTMLElement | undefined;

const text = el('p');
const button = el('button', {
  type: 'button',
  class: 'button alt small',
  onClick: () => press?.(),
});
let press: (() => void) | undefined;
/** Apart from the text, which would be read out each second. */
const clock = el('b', { role: 'timer' });
let ticking: ReturnType<typeof setInterval> | undefined;

/**
 * Says something for as long as it is so, in place of the table's name: there it covers nothing of
 * the game. Without a text the matter is settled.
 */
export function barLine(
  matter: Matter,
  words = '',
  choice?: Said['button'],
  endsIn?: number,
): void {
  const ends = endsIn === undefined ? undefined : Date.now() + endsIn;
  if (words) said.set(matter, { text: words, button: choice, ends });
  else said.delete(matter);
  const now = MATTERS.flatMap(each => said.get(each) ?? [])[0];
  if (!line && !now) return;
  line ??= build();
  line.hidden = !now;
  countTo(now?.ends);
  if (!now) return;
  line.classList.toggle('urgent', said.has('line'));
  setText(text, now.text);
  button.hidden = !now.button;
  setText(button, now.button?.[0] ?? '');
  press = now.button?.[1];
}

function countTo(ends?: number): void {
  clearInterval(ticking);
  clock.hidden = ends === undefined;
  if (ends === undefined) return;
  const tick = () => setText(clock, clockText(ends - Date.now()));
  tick();
  ticking = setInterval(tick, TICK_MS);
}

function build(): HTMLElement {
  const made = el('div', { class: 'barLine pane', role: 'status' }, text, clock, button);
  const credit = document.querySelector('#stage > .topbar > .credit');
  if (credit) credit.before(made);
  else need('stage').append(made);
  return made;
}
