import gameNames from '../../logic/portal/game-names.json' with { type: 'json' };
import { scope } from '../base/scope.ts';
import account from './account.json';
import common from './common.json';
import games from './games.json';
import type { Dictionary } from './lookup.ts';
import server from './server.json';
import shell from './shell.json';
import tables from './tables.json';

// Every Romanian text that a player can meet, with its English, French and Hungarian forms: here
// those that any page may show; a screen's own lie beside it, in its texts.json. A new text gets
// its entry in the same change. A text in capitals is an entry of its own; {0}, {1} … stand for
// values that are put in; a sentence with <b>, <br>, <em> or <small> is one entry with its tags.
// Of two patterns that say equally much, the one that stands first wins.

export const COMMON: Dictionary = {
  ...common,
  ...server,
  ...account,
  ...shell,
  ...gameNames,
  ...games,
  ...tables,
};

/** The dictionary of the open page, its own texts first. */
export async function readDictionary(): Promise<Dictionary> {
  const own = (await scope.VESK_TEXTS?.()) ?? [];
  const dictionary = Object.assign({}, ...own, COMMON);
  scope.I18N_DICT = dictionary;
  return dictionary;
}

declare module '../base/scope.ts' {
  interface PageScope {
    I18N_DICT?: Dictionary;
    /** Loads the texts that only this page shows; each page's entry brings it. */
    VESK_TEXTS?: () => Promise<Dictionary[]>;
  }
}
