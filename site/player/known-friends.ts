import { esc } from '../base/text.ts';
import { link } from './player.ts';
import { readFriends } from './social-requests.ts';

// Knows which players are friends, and marks them in table lists.

const NOBODY: ReadonlySet<number> = new Set();
let known = NOBODY;
let asked: Promise<ReadonlySet<number>> | undefined;
let askedAt = 0;

/** Returns the ids of the player's friends. Reads them from the server at most every 30 seconds. */
export function friendSet(): Promise<ReadonlySet<number>> {
  if (link.mode === 'local') return Promise.resolve(NOBODY);
  if (asked && Date.now() - askedAt < 30_000) return asked;
  askedAt = Date.now();
  asked = readFriends()
    .then(friends => {
      known = new Set(friends.map(friend => Number(friend.id)));
      return known;
    })
    .catch(() => {
      asked = undefined;
      return NOBODY;
    });
  return asked;
}

interface Person {
  uid?: number | string | null;
  name: string;
}

/** Returns whether the player is a friend, according to the list that `friendSet` read last. */
export const isFriend = ({ uid }: Pick<Person, 'uid'>): boolean => known.has(Number(uid));

/** Returns markup that names the friends at a table, for the table's card in the table list. */
export function peopleHTML(people: Person[], set: ReadonlySet<number> = known): string {
  const friends = people.filter(({ uid }) => set.has(Number(uid)));
  if (friends.length === 0) return '';
  const names = friends.map(({ name }) => `<span data-noi18n>★ ${esc(name)}</span>`).join(' ');
  const others = people.length - friends.length;
  return `<div class="tfriends">${names}${others > 0 ? ` <em>+${others}</em>` : ''}</div>`;
}
