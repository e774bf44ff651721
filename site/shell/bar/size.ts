import { need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';

// Windows read these values and grow until their text is readable on a phone.

const TEXT_PIXELS = 16.5;

function measure(): void {
  const stage = need('stage');
  const width = stage.offsetWidth;
  const scale = width ? stage.getBoundingClientRect().width / width : 1;
  if (!(scale > 0)) return;
  const root = document.documentElement;
  root.style.setProperty('--fx', (TEXT_PIXELS / scale).toFixed(2));
  root.style.setProperty('--sw', `${width}px`);
  root.style.setProperty('--sh', `${stage.offsetHeight}px`);
  root.classList.toggle('vq-small', scale < 0.6);
}

declare module '../../base/scope.ts' {
  interface PageScope {
    VeskHudSize?: () => void;
  }
}

export function watchSize(): void {
  measure();
  for (const ms of [300, 1500]) setTimeout(measure, ms);
  addEventListener('resize', () => setTimeout(measure, 30));
  addEventListener('orientationchange', () => setTimeout(measure, 300));
  scope.VeskHudSize = measure;
}
