import { Refusal } from '../../logic/base/error.ts';

/** A message of the table chat, as clients receive it. */
export interface ChatMessage {
  pid: number;
  name: string;
  text: string;
  ts: number;
}

const MAX_LENGTH = 140;
const REMEMBERED_MESSAGES = 30;

/**
 * Converts the text to lower case without accents, so that "tâmpit" and "Tampit" count as the same
 * word.
 */
const withoutAccents = (text: string): string =>
  text.normalize('NFD').replace(/\p{M}/gu, '').toLocaleLowerCase('ro');

/**
 * Returns the message without superfluous spaces; throws an error that tells the player why it
 * isn't allowed.
 */
export function checkChat(text: unknown, chat: { enabled?: unknown; banned?: unknown }): string {
  if (chat.enabled === false) throw new Refusal('Chatul este oprit.');
  const message = typeof text === 'string' ? text.replace(/\s+/g, ' ').trim() : '';
  if (!message) throw new Refusal('Scrie un mesaj.');
  if ([...message].length > MAX_LENGTH) throw new Refusal('Mesajul este prea lung.');
  const words = new Set(withoutAccents(message).match(/[\p{L}\p{N}]+/gu));
  const banned = Array.isArray(chat.banned) ? chat.banned : [];
  if (banned.some(word => typeof word === 'string' && words.has(withoutAccents(word)))) {
    throw new Refusal('Mesajul conține cuvinte nepermise.');
  }
  return message;
}

/** Keeps the last messages of each table, for players who open the table later. */
export function openChats() {
  const chats = new WeakMap<object, ChatMessage[]>();
  const read = (table: object): ChatMessage[] => chats.get(table) ?? [];
  return {
    read,
    add: (table: object, message: ChatMessage): void =>
      void chats.set(table, [...read(table), message].slice(-REMEMBERED_MESSAGES)),
  };
}
