import { need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { setText } from '../../base/text.ts';

let leaving: ReturnType<typeof setTimeout> | undefined;

export function hideBanner(): void {
  clearTimeout(leaving);
  need('flyWin').hidden = true;
}

/** Shows a win over the table; with `ms`, it disappears after that time. */
export function showBanner(title: string, line: string, ms?: number): void {
  clearTimeout(leaving);
  const banner = need('flyWin');
  setText(banner.children[0], title);
  setText(banner.children[1], line);
  banner.hidden = false;
  restartAnimation(banner, 'arrives');
  if (ms) leaving = setTimeout(hideBanner, ms);
}
