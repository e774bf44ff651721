import { chooseLanguage } from '../texts/languages.ts';
import { link } from './player.ts';
import { rest } from './rest.ts';

/** Tells the server the player's language, which it uses for push notifications. */
export async function reportLanguage(): Promise<void> {
  const lang = chooseLanguage();
  const known = link.user?.lang;
  if (known === undefined || known === lang) return;
  // After an error, the next visit tries again.
  await rest('POST /api/account/settings', { lang }).catch(() => {});
}
