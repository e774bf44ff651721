import { Refusal } from '../../logic/base/error.ts';

/** A message of the table chat, as clients receive it. */
export interface ChatLine {
  pid: number;
  name: string;
  text: string;
  ts: number;
}

const LONGEST = 140;
const REMEMBERED_LINES = 30;

/**
 * Converts the text to lower case without accents, so that "tâmpit" and "Tampit" count as the same
 * word.
 */
const plain = (text: string): string =>
  text.normalize('NFD').replace(/\p{M}/gu, '').toLocaleLowerCase('ro');

/**
 * Returns the message without superfluous spaces; throws an error that tells the player why it
 * isn't allowed.
 */
export function checkChat(text: unknown, chat: { enabled?: unknown; banned?: unknown }): string {
  if (chat.enabled === false) throw new Refusal('Chatul este oprit.');
  const said = typeof text === 'string' ? text.replace(/\s+/g, ' ').trim() : '';
  if (!said) throw new Refusal('Scrie un mesaj.');
  if ([...said].length > LONGEST) throw new Refusal('Mesajul este prea lung.');
  const words = new Set(plain(said).match(/[\p{L}\p{N}]+/gu));
  const banned = Array.isArray(chat.banned) ? chat.banned : [];
  if (banned.some(word => typeof word === 'string' && words.has(plain(word)))) {
    throw new Refusal('Mesajul conține cuvinte nepermise.');
  }
  return said;
}

/** Keeps the last messages of each table, for players who open the table later. */
export function openChats() {
  const chats = new WeakMap<object, ChatLine[]>();
  const read = (table: object): ChatLine[] => chats.get(table) ?? [];
  return {
    read,
    add: (table: object, line: ChatLine): void =>
      void chats.set(table, [...read(table), line].slice(-REMEMBERED_LINES)),
  };
}
