import { scope } from '../base/scope.ts';
import account from './account.json';
import chess from './chess.json';
import games from './games.json';
import lobby from './lobby.json';
import type { Dictionary } from './lookup.ts';
import match from './match.json';
import roulette from './roulette.json';
import server from './server.json';
import shell from './shell.json';
import slots from './slots.json';
import symbols from './symbols.json';
import tables from './tables.json';
import videopoker from './videopoker.json';

// Every Romanian text that a player can meet, with its English, French and Hungarian forms. A new
// text gets its entry in the same change. A text in capitals is an entry of its own; {0}, {1} …
// stand for values that are put in; a sentence with <b>, <br>, <em> or <small> is one entry with
// its tags. Of two patterns that say equally much, the one that stands first here wins.

export const AREAS: Record<string, Dictionary> = {
  server,
  account,
  shell,
  lobby,
  games,
  tables,
  match,
  chess,
  roulette,
  videopoker,
  slots,
  symbols,
};

export const I18N_DICT: Dictionary = Object.assign({}, ...Object.values(AREAS));

declare module '../base/scope.ts' {
  interface PageScope {
    I18N_DICT?: Dictionary;
  }
}
scope.I18N_DICT = I18N_DICT;
