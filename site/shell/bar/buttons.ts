import { byId, el } from '../../base/dom.ts';
import { type IconName, icon } from '../../base/icons.ts';
import { soundSwitch } from '../../player/sound-switch.ts';

export const discButton = (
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

/** Loudspeaker and crossed loudspeaker; the class `muted` of the button says which one shows. */
const drawSound = (button: HTMLElement): void =>
  button.replaceChildren(icon('volume-2'), icon('volume-x'));

/** Takes a button out of where its page had placed it; its own click handling stays. */
function release(button: HTMLElement): void {
  button.classList.remove('abs');
  button.classList.add('round', 'vqIco');
  for (const place of ['position', 'left', 'right', 'top', 'bottom'])
    button.style.removeProperty(place);
}

/** The page's own sound button where it has one, else a button of the bar. */
export function soundButton(): HTMLElement {
  const own = byId('btnSound');
  if (own) {
    release(own);
    drawSound(own);
    return own;
  }
  const button = discButton('btnSoundH', 'Sunet', 'volume-2');
  drawSound(button);
  soundSwitch(button);
  return button;
}
