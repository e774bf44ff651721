import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { sound } from '../../screens/house/video-poker/sounds.ts';

const SHOWN_MS = 2600;

/** Shows a title and an amount over the whole stage. The player can go on playing meanwhile. */
export function bigWin(title: string, amount: number): void {
  const layer = need('bigWin');
  const [heading, sum] = layer.children;
  setText(heading, title);
  setText(sum, fmt(amount));
  layer.hidden = false;
  sound('big');
  setTimeout(() => {
    layer.hidden = true;
  }, SHOWN_MS);
}
