import './surround.css';
import { byId, el } from '../../base/dom.ts';

const LOOK = [
  'background-color',
  'background-image',
  'background-position',
  'background-size',
  'background-repeat',
  'background-blend-mode',
] as const;

/**
 * Returns the game's background as CSS: its scene picture, the background of its table, or the
 * stage's.
 */
function backgroundOf(stage: HTMLElement): string {
  const picture = byId<HTMLImageElement>('scene');
  if (picture?.src) return `background: url("${picture.src}") center / cover`;
  for (const each of [stage.querySelector(':scope > .mBg'), stage]) {
    const style = each && getComputedStyle(each);
    // Games with a background of their own hide the common one.
    if (style && style.display !== 'none' && style.backgroundImage !== 'none')
      return LOOK.map(name => `${name}: ${style.getPropertyValue(name)}`).join(';');
  }
  return '';
}

/**
 * Fills the window around the stage with a blurred copy of the game's background. Games don't need
 * any code for it.
 */
export function surroundStage(): void {
  const stage = byId('stage');
  const style = stage && backgroundOf(stage);
  if (!style) return;
  const scenes = [1, 2, 3].map(() => el('i', { style }));
  stage.before(el('div', { class: 'surround', 'aria-hidden': true }, el('div', {}, ...scenes)));
}
