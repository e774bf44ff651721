import gameNames from '../../logic/portal/game-names.json' with { type: 'json' };
import { scope } from '../base/scope.ts';
import account from './account.json';
import common from './common.json';
import games from './games.json';
import type { Dictionary } from './lookup.ts';
import server from './server.json';
import shell from './shell.json';
import tables from './tables.json';

// All Romanian texts that players may see, with their English, French and Hungarian translations.
// The files imported here contain texts that any page may show; texts of a single screen are in
// that screen's texts.json. Add the translations together with a new text:
// - A text in capitals needs an entry of its own.
// - {0}, {1} … are placeholders for values.
// - A sentence with <b>, <br>, <em> or <small> is one entry, including its tags.
// - If a sentence matches two patterns with equally long literal text, the first pattern is used.

export const COMMON: Dictionary = {
  ...common,
  ...server,
  ...account,
  ...shell,
  ...gameNames,
  ...games,
  ...tables,
};

/** Loads the dictionary of the open page: the page's own texts first, then the shared ones. */
export async function readDictionary(): Promise<Dictionary> {
  const own = (await scope.VESK_TEXTS?.()) ?? [];
  const dictionary = Object.assign({}, ...own, COMMON);
  scope.I18N_DICT = dictionary;
  return dictionary;
}

declare module '../base/scope.ts' {
  interface PageScope {
    I18N_DICT?: Dictionary;
    /**
     * Loads the texts that only this page shows. Set by the entry module that the build generates.
     */
    VESK_TEXTS?: () => Promise<Dictionary[]>;
  }
}
