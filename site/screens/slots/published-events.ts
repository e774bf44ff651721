import { scope } from '../../base/scope.ts';
import { theme } from './theme.ts';

// Publishes the game's events to an embedding page or a wrapping app. They contain credit and wins,
// but nothing that identifies the player.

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

/** Calls a listener. If it throws, the game and the other listeners continue. */
function attempt(run: () => void): void {
  try {
    run();
  } catch {
    // errors in a listener must not affect the game
  }
}

export function emit(type: string, detail: object = {}): void {
  for (const listener of listeners.get(type) ?? []) attempt(() => listener(detail));
  attempt(() => dispatchEvent(new CustomEvent(`slotgame:${type}`, { detail })));
  if (parent !== window)
    attempt(() => parent.postMessage({ source: 'slotgame', game: theme.id, type, detail }, '*'));
  attempt(() => scope.AndroidBridge?.onGameEvent?.(type, JSON.stringify(detail)));
}
