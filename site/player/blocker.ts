import './blocker.css';
import { byId, el } from '../base/dom.ts';
import { type IconName, icon } from '../base/icons.ts';

const SIGNS: Record<string, IconName> = {
  'CONT BLOCAT': 'lock',
  MENTENANȚĂ: 'clock',
  'AI FOST DECONECTAT': 'log-out',
  'ALT CONT?': 'users-round',
};

/**
 * Covers the page with a message. With `retry`, a button removes it; otherwise it stays. `other` is
 * a second button, for questions.
 */
export function block(
  title: string,
  text = '',
  retry?: () => void,
  label = 'ÎNCEARCĂ DIN NOU',
  other?: [label: string, act: () => void],
): void {
  byId('vqBlocker')?.remove();
  const button = (text: string, act: () => void, style = '') => {
    const onclick = () => {
      layer.remove();
      act();
    };
    return el('button', { class: `button ${style}`, onclick }, text);
  };
  const sign = el('span', { class: 'sign' }, icon(SIGNS[title] ?? 'wifi-off'));
  const box = el(
    'div',
    { class: 'panel question', tabindex: '-1' },
    sign,
    el('h2', { class: 'title', id: 'vqBlockerTitle' }, title),
    text && el('p', { id: 'vqBlockerText' }, text),
    retry &&
      el(
        'div',
        { class: 'choices' },
        button(label, retry),
        other && button(other[0], other[1], 'alt'),
      ),
  );
  const layer = el(
    'div',
    {
      id: 'vqBlocker',
      role: 'alertdialog',
      'aria-modal': 'true',
      'aria-labelledby': 'vqBlockerTitle',
      'aria-describedby': text && 'vqBlockerText',
    },
    box,
  );
  document.body.append(layer);
  box.focus();
}
