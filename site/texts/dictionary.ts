import { scope } from '../base/scope.ts';
import type { Dictionary } from './lookup.ts';

// Every Romanian text that a player can meet, with its English, French and Hungarian forms. Of
// two patterns that say equally much, the one that stands first here wins.

export const I18N_DICT: Dictionary = {};

declare module '../base/scope.ts' {
  interface PageScope {
    I18N_DICT?: Dictionary;
  }
}
scope.I18N_DICT = I18N_DICT;
