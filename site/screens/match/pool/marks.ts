import { el } from '../../../base/dom.ts';
import { picture, type Skin } from './ball.ts';

const RADIUS = 40;
const pictures = new Map<string, OffscreenCanvas>();

function pictureOf(skin: Skin): OffscreenCanvas {
  const key = JSON.stringify(skin);
  const known = pictures.get(key) ?? picture(skin, RADIUS)();
  pictures.set(key, known);
  return known;
}

/** Creates a small picture of a ball for plates and texts; `dim` is for potted balls. */
export function ballMark(skin: Skin, dim = false): HTMLElement {
  const ball = pictureOf(skin);
  const canvas = el('canvas', {
    class: dim ? 'mark dim' : 'mark',
    width: ball.width,
    height: ball.height,
  });
  canvas.getContext('2d')!.drawImage(ball, 0, 0);
  return canvas;
}
