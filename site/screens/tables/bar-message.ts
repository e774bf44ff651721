import './bar-message.css';
import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { clockText } from './turn-ring.ts';

/**
 * The subjects of messages in the top bar, the most urgent first: the page's own connection,
 * disconnected players, the player's seat.
 */
const SUBJECTS = ['line', 'people', 'seat'] as const;
type Subject = (typeof SUBJECTS)[number];

interface BarMessage {
  text: string;
  /**
   * The button follows the text, or precedes it with `left`. Two buttons with opposite effects need
   * different sides, so that a second press on one doesn't hit the other.
   */
  button?: readonly [label: string, press: () => void, side?: 'left'];
  /** When the countdown beside the text ends. */
  ends?: number;
}
const TICK_MS = 250;

const messages = new Map<Subject, BarMessage>();
let box: HTMLElement | undefined;

const text = el('p');
const button = el('button', {
  type: 'button',
  class: 'button alt small',
  onClick: () => press?.(),
});
let press: (() => void) | undefined;
/**
 * The countdown isn't part of the text, because screen readers would otherwise read out the whole
 * message each second.
 */
const clock = el('b', { role: 'timer' });
let ticking: ReturnType<typeof setInterval> | undefined;

/**
 * Shows a message in the top bar, in place of the table's name, until it is replaced or removed.
 * Without `words`, removes the message about this subject.
 */
export function showBarMessage(
  matter: Subject,
  words = '',
  choice?: BarMessage['button'],
  endsIn?: number,
): void {
  const ends = endsIn === undefined ? undefined : Date.now() + endsIn;
  if (words) messages.set(matter, { text: words, button: choice, ends });
  else messages.delete(matter);
  const now = SUBJECTS.flatMap(each => messages.get(each) ?? [])[0];
  if (!box && !now) return;
  box ??= build();
  box.hidden = !now;
  startCountdown(now?.ends);
  if (!now) return;
  box.classList.toggle('urgent', messages.has('line'));
  setText(text, now.text);
  button.hidden = !now.button;
  button.classList.toggle('left', now.button?.[2] === 'left');
  setText(button, now.button?.[0] ?? '');
  press = now.button?.[1];
}

function startCountdown(ends?: number): void {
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
