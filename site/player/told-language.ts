import { chooseLanguage } from '../texts/languages.ts';
import { link } from './player.ts';
import { rest } from './rest.ts';

/** Tells the game server in which language to write to the phone while no page is open. */
export async function tellLanguage(): Promise<void> {
  const lang = chooseLanguage();
  const known = link.user?.lang;
  if (known === undefined || known === lang) return;
  // Tried again at the next visit.
  await rest('POST /api/account/settings', { lang }).catch(() => {});
}
