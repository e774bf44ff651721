import type { LogicContext } from '../base/records.ts';

/** "auto" tells the next gamble card's colour only where the game runs for trying out. */
export function hintIsOn({ settings, testMode = false }: LogicContext): boolean {
  const { testGambleHint: wanted = 'auto' } = settings;
  return wanted === 'auto' ? testMode : wanted === 'on' || wanted === true;
}
