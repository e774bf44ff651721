import { byId, el } from '../../base/dom.ts';
import { type IconName, icon } from '../../base/icons.ts';
import { soundSwitch } from '../../player/sound-switch.ts';

export const roundButton = (
  id: string,
  label: string,
  picture: IconName,
  press?: () => void,
): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', id, class: 'round vqIco', title: label, 'aria-label': label, onClick: press },
    icon(picture),
  );

/**
 * Adds both loudspeaker icons, on and off. The button's class `muted` decides which one is visible.
 */
const drawSound = (button: HTMLElement): void =>
  button.replaceChildren(icon('volume-2'), icon('volume-x'));

/**
 * Removes the position that a page gave its button, so that the bar can place it. Click handlers
 * stay.
 */
function resetPosition(button: HTMLElement): void {
  button.classList.remove('abs');
  button.classList.add('round', 'vqIco');
  for (const property of ['position', 'left', 'right', 'top', 'bottom'])
    button.style.removeProperty(property);
}

/** Returns the page's own sound button, or a new one if the page has none. */
export function soundButton(): HTMLElement {
  const own = byId('btnSound');
  if (own) {
    resetPosition(own);
    drawSound(own);
    return own;
  }
  const button = roundButton('btnSoundH', 'Sunet', 'volume-2');
  drawSound(button);
  soundSwitch(button);
  return button;
}
