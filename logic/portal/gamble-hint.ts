import type { LogicContext } from '../base/records.ts';

/**
 * Returns whether the game reveals the colour of the next gamble card. "auto" reveals it only in
 * demo mode (`testMode`).
 */
export function hintIsOn({ settings, testMode = false }: LogicContext): boolean {
  const { testGambleHint: wanted = 'auto' } = settings;
  return wanted === 'auto' ? testMode : wanted === 'on' || wanted === true;
}
