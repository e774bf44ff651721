import { byId, el } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';

// If hints are enabled, a dot in the corner shows the colour of the next card while the gamble is
// open.

const COLOURS: Record<string, string> = { red: '#ff1a2a', black: '#000' };
const STYLE =
  'position:absolute;top:6px;right:6px;z-index:calc(var(--z-curtain) + 1);width:16px;height:16px;' +
  'border:1px solid #fff;border-radius:50%;pointer-events:none';

let colour: string | undefined;
let dot: HTMLElement | undefined;

function show(): void {
  const stage = byId('stage');
  if (!stage) return;
  if (!dot) {
    dot = el('i', { style: STYLE, 'aria-hidden': true });
    stage.append(dot);
  }
  const gamble = byId('gamble');
  dot.hidden = !colour || !gamble || gamble.hidden;
  dot.style.background = colour ?? '';
}

function set(hint?: unknown): void {
  colour = COLOURS[String(hint)];
  show();
}

// Polls the page, because the screens don't report when they open or close the gamble.
setInterval(show, 250);

export const GambleHint = { set };

declare module '../../base/scope.ts' {
  interface PageScope {
    GambleHint?: typeof GambleHint;
  }
}
scope.GambleHint = GambleHint;
