import { scope } from '../../base/scope.ts';
import { theme } from './theme.ts';

// An embedding page or a wrapping app follows the game through these events. They carry credit
// and wins, never who plays.

declare module '../../base/scope.ts' {
  interface PageScope {
    AndroidBridge?: { onGameEvent?(type: string, detail: string): void };
  }
}

type Listener = (detail: object) => void;
const listeners = new Map<string, Listener[]>();

export function on(type: string, listener: Listener): void {
  listeners.set(type, [...(listeners.get(type) ?? []), listener]);
}

/** Whoever listens may fail; the game and the other listeners go on. */
function attempt(tell: () => void): void {
  try {
    tell();
  } catch {
    // the listener's own trouble
  }
}

export function emit(type: string, detail: object = {}): void {
  for (const listener of listeners.get(type) ?? []) attempt(() => listener(detail));
  attempt(() => dispatchEvent(new CustomEvent(`slotgame:${type}`, { detail })));
  if (parent !== window)
    attempt(() => parent.postMessage({ source: 'slotgame', game: theme.id, type, detail }, '*'));
  attempt(() => scope.AndroidBridge?.onGameEvent?.(type, JSON.stringify(detail)));
}
