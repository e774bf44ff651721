import { byId, el } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { scope } from '../../base/scope.ts';
import { type Shown, showWindow } from '../window.ts';

interface Choice {
  text: string;
  look?: 'gold' | 'green';
  press?(): void;
}

interface Dialog {
  kind: string;
  sign: string;
  title: string;
  lines: (Node | string)[];
  choices: Choice[];
  closable?: boolean;
  onClose?(): void;
}

const LOOKS = { gold: 'gold', green: '' };

/**
 * Shows a short message with a column of buttons. Each button closes the message before it acts.
 */
export function showDialog(dialog: Dialog): Shown {
  const { kind, sign, title, lines, choices, closable, onClose } = dialog;
  const paragraphs = lines.map(line =>
    line instanceof HTMLElement && line.tagName === 'P' ? line : el('p', {}, line),
  );
  const buttons = choices.map(({ text, look, press }) =>
    el(
      'button',
      {
        type: 'button',
        class: `button ${look ? LOOKS[look] : 'alt'}`,
        onClick: () => {
          shown.close();
          press?.();
        },
      },
      ...withEmoji(text),
    ),
  );
  const shown = showWindow(byId('stage') ?? document.body, {
    name: `vqDlg ${kind}`,
    label: title,
    closable,
    content: [
      el('div', { class: 'vqSign', 'aria-hidden': true }, ...withEmoji(sign)),
      el('h2', { class: 'title' }, title),
      ...paragraphs,
      el('div', { class: 'vqStack' }, ...buttons),
    ],
    onClose,
  });
  scope.VeskHudSize?.();
  return shown;
}
