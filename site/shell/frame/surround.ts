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

/** What a game is played on: its picture, the ground of its table, or that of the stage itself. */
function ground(stage: HTMLElement): string {
  const picture = byId<HTMLImageElement>('scene');
  if (picture?.src) return `background: url("${picture.src}") center / cover`;
  for (const each of [stage.querySelector(':scope > .mBg'), stage]) {
    const style = each && getComputedStyle(each);
    // Where the stage has a picture of its own, the common ground is hidden.
    if (style && style.display !== 'none' && style.backgroundImage !== 'none')
      return LOOK.map(name => `${name}: ${style.getPropertyValue(name)}`).join(';');
  }
  return '';
}

/**
 * Few windows have the stage's shape. The game's own scene runs on to their edges, out of focus;
 * no game needs to do anything for it.
 */
export function surroundStage(): void {
  const stage = byId('stage');
  const style = stage && ground(stage);
  if (!style) return;
  const scenes = [1, 2, 3].map(() => el('i', { style }));
  stage.before(el('div', { class: 'surround', 'aria-hidden': true }, el('div', {}, ...scenes)));
}
