import { expect, test } from 'vitest';
import { inviteLink } from '../../player/invite-link.ts';
import { setCurrentTable } from './current-table.ts';

test.each([
  ['by a link to another table', '?table=r1&quick=1'],
  ['from the table list', ''],
])('a player who came %s invites friends to the table that is shown', (_, query) => {
  history.replaceState(null, '', `/games/roulette/index.html${query}`);
  setCurrentTable('r2');
  expect(new URL(inviteLink()).searchParams.get('table')).toBe('r2');
  expect(location.search).toBe(query.replace('r1', 'r2'));
});
