import { VeskRules } from '../../logic/portal/rules.ts';
import { reloadDemo, saveDemo } from './demo.ts';
import { link, prof } from './player.ts';
import { raise } from './player-events.ts';
import { rest } from './rest.ts';

/** Returns the game server's time, which decides when bonuses and tournaments are due. */
export const now = (): number => Date.now() + link.clockOffset;

export const welcomeBonus = (): number => VeskRules.launchBonus(link.settings, prof);
export const timedBonus = () => VeskRules.timedBonus(link.settings, prof, now());

async function claim(bonus: 'welcome' | 'timed'): Promise<number> {
  const reply = await rest(`POST /api/bonus/${bonus}`, {}, { queue: true });
  return reply?.amount ?? 0;
}

export async function claimWelcome(): Promise<number> {
  if (link.mode === 'remote') return claim('welcome');
  reloadDemo();
  const amount = welcomeBonus();
  if (amount > 0) {
    prof.credit += amount;
    prof.loginClaimed += 1;
    saveDemo();
  }
  return amount;
}

export async function claimTimedBonus(): Promise<number> {
  const remote = link.mode === 'remote';
  if (!remote) reloadDemo();
  const amount = remote ? await claim('timed') : VeskRules.claimTimed(link.settings, prof, now());
  if (!remote) saveDemo();
  raise('timedBonus', { amount });
  return amount;
}

export async function setName(wish: string): Promise<void> {
  const name = wish.trim().slice(0, 16) || 'Jucător';
  if (link.mode === 'remote') {
    await rest('POST /api/me/name', { name });
    return;
  }
  reloadDemo();
  prof.name = name;
  saveDemo();
}
