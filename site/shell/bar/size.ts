import { need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { setTextSize } from '../../base/text-size.ts';

// The page's first script sets the size of the stage before the first paint. Some games change that
// size later, so it is measured again here.

function measure(): void {
  const stage = need('stage');
  const width = stage.offsetWidth;
  const scale = width ? stage.getBoundingClientRect().width / width : 1;
  if (!(scale > 0)) return;
  const { style } = document.documentElement;
  style.setProperty('--sw', `${width}px`);
  style.setProperty('--sh', `${stage.offsetHeight}px`);
  setTextSize(scale);
}

declare module '../../base/scope.ts' {
  interface PageScope {
    VeskHudSize?: () => void;
  }
}

export function watchSize(): void {
  for (const ms of [300, 1500]) setTimeout(measure, ms);
  addEventListener('resize', () => setTimeout(measure, 30));
  addEventListener('orientationchange', () => setTimeout(measure, 300));
  scope.VeskHudSize = measure;
}
