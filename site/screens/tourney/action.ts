import { el, need } from '../../base/dom.ts';
import { ask } from '../tables/question.ts';
import { smallCup } from './parts.ts';
import { countdown } from './time.ts';

/** A button of the player's next step; without `press` it is disabled. */
type StepButton = [
  look: string,
  label: (Node | string)[],
  press?: (button: HTMLButtonElement) => void,
];

export interface NextStep {
  text: string;
  /** Whether the text names the champion; a small cup is then shown beside it. */
  champion?: boolean;
  subtitle?: string;
  look?: string;
  button?: StepButton;
  /**
   * The button that takes back the step. It has a place of its own, so that a second press on
   * `button` can't hit it.
   */
  undo?: StepButton;
}

/** Shows what the player can do next, with a button for it. */
export function showNextStep(step: NextStep): void {
  const { text, champion, subtitle, look = '', button, undo } = step;
  const box = need('tAction');
  box.className = `pane ${look}`;
  box.replaceChildren(
    el(
      'div',
      {},
      el('h2', { class: 'title' }, champion && smallCup(), text),
      subtitle ? el('p', {}, subtitle) : null,
    ),
    ...[button, undo].flatMap(each => (each ? [buttonOf(each)] : [])),
  );
}

const buttonOf = ([look, label, press]: StepButton): HTMLElement => {
  const pressed = (event: Event): void => press?.(event.currentTarget as HTMLButtonElement);
  const attributes = { class: `button ${look}`, disabled: !press, onClick: pressed };
  return el('button', { type: 'button', ...attributes }, ...label);
};

const ORDINARY =
  'Mesele obișnuite ale jocului, unde poate juca oricine, oricând. Mesele de turneu sunt separate.';
const UNTIL_START =
  'Joacă la mesele obișnuite (unde poate juca oricine) până începe turneul. La start ești dus automat la masa ta de turneu.';

/**
 * A match for a stake can take this long. Players who want to start one are warned if the
 * tournament begins sooner.
 */
const MATCH_MS = 20 * 60_000;

/**
 * Shows the link to the game's ordinary tables. Registered players can play there until the
 * tournament starts; `startsIn` warns them if a match might not end in time.
 */
export function showOtherTables(
  href: string,
  shown: boolean,
  waits: boolean,
  startsIn = Number.POSITIVE_INFINITY,
): void {
  const startAt = Date.now() + startsIn;
  const link = need<HTMLAnchorElement>('tOther');
  link.hidden = !shown;
  link.href = href;
  link.textContent = waits ? 'Joacă până la start' : 'Mesele obișnuite';
  link.title = waits ? UNTIL_START : ORDINARY;
  link.classList.toggle('gold', waits);
  link.onclick = event => {
    const left = startAt - Date.now();
    if (!waits || left > MATCH_MS) return;
    event.preventDefault();
    const text = el(
      'span',
      {},
      'Până la start: ',
      countdown(left),
      '. O partidă poate ține mai mult, și atunci pierzi fie miza ei, fie locul în turneu și taxa.',
    );
    ask('TURNEUL ÎNCEPE ÎN CURÂND', text, [
      ['AȘTEPT AICI'],
      ['JOC TOTUȘI', 'ghost', () => location.assign(href)],
    ]);
  };
}
