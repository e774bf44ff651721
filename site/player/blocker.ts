import './blocker.css';
import { byId, el } from '../base/dom.ts';
import { type IconName, icon } from '../base/icons.ts';
import { whenVisible } from '../base/idle.ts';
import { DOUBLE_CLICK_MS, followAction } from '../base/noticed.ts';

const SIGNS: Record<string, IconName> = {
  'CONT BLOCAT': 'lock',
  MENTENANȚĂ: 'clock',
  'AI FOST DECONECTAT': 'log-out',
  'ALT CONT?': 'users-round',
};

/**
 * Returns a function that tells whether the player can have meant a click for a new question. Other
 * sites can make players agree without reading: by quick clicks that go on while the page loads, or
 * by a double click whose first press closes a window in front of the question or returns to it.
 */
function followQuestion(): (click: MouseEvent) => boolean {
  const presses = followAction();
  const pause = (): void => presses.pause(DOUBLE_CLICK_MS);
  pause();
  // The curtain may still cover the question, and takes half a second to open. It closes again if another
  // page begins to load.
  if (byId('vqFx')) whenVisible(() => presses.pause(2 * DOUBLE_CLICK_MS));
  addEventListener('transitionend', ({ target }) => target === byId('vqFx') && pause());
  addEventListener('pageshow', ({ persisted }) => persisted && pause());
  // In a frame, the player's first press also moves the focus there.
  if (window.top === window.self) addEventListener('focus', pause);
  return ({ timeStamp }) => {
    const isMeant = presses.isNoticed(timeStamp);
    if (!isMeant) pause();
    return isMeant;
  };
}

/**
 * Covers the page with a message. With `retry`, a button removes it; otherwise it stays. `other` is
 * a second button, for questions. It ignores presses that the player can't have meant for it.
 */
export function block(
  title: string,
  text = '',
  retry?: () => void,
  label = 'ÎNCEARCĂ DIN NOU',
  other?: [label: string, act: () => void],
): void {
  byId('vqBlocker')?.remove();
  const button = (
    text: string,
    act: () => void,
    style = '',
    isMeant?: (e: MouseEvent) => boolean,
  ) => {
    const onclick = (event: MouseEvent) => {
      if (isMeant?.(event) === false) return;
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
        other && button(other[0], other[1], 'alt', followQuestion()),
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
  // Whoever is still writing on another site, which has led to this question, doesn't read it: Tab and
  // Enter could then agree. So a letter is the answer of the first button.
  if (other)
    addEventListener('keydown', ({ key, ctrlKey, metaKey }) => {
      if (!/^\S$/.test(key) || ctrlKey || metaKey || !layer.isConnected) return;
      layer.remove();
      retry?.();
    });
}
