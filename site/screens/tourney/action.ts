import { el, need } from '../../base/dom.ts';
import { smallCup } from './parts.ts';

type Press = (button: HTMLButtonElement) => void;

export interface Call {
  text: string;
  /** It names the champion. */
  champion?: boolean;
  under?: string;
  look?: string;
  button?: [look: string, label: (Node | string)[], press: Press];
}

/** What the player can do next, in one box. */
export function showCall({ text, champion, under, look = '', button }: Call): void {
  const [colour, label, press] = button ?? [];
  const box = need('tAction');
  box.className = `pane ${look}`;
  box.replaceChildren(
    el(
      'div',
      {},
      el('h2', { class: 'title' }, champion && smallCup(), text),
      under ? el('p', {}, under) : null,
    ),
  );
  if (!press) return;
  const pressed = (event: Event): void => press(event.currentTarget as HTMLButtonElement);
  box.append(
    el('button', { type: 'button', class: `button ${colour}`, onClick: pressed }, ...label!),
  );
}

const ORDINARY =
  'Mesele obișnuite ale jocului, unde poate juca oricine, oricând. Mesele de turneu sunt separate.';
const UNTIL_START =
  'Joacă la mesele obișnuite (unde poate juca oricine) până începe turneul. La start ești dus automat la masa ta de turneu.';

/** The way to the game's ordinary tables; whoever has entered plays there until the start. */
export function showOtherTables(href: string, shown: boolean, waits: boolean): void {
  const link = need<HTMLAnchorElement>('tOther');
  link.hidden = !shown;
  link.href = href;
  link.textContent = waits ? 'Joacă până la start' : 'Mesele obișnuite';
  link.title = waits ? UNTIL_START : ORDINARY;
  link.classList.toggle('gold', waits);
}
