import { expect, test, vi } from 'vitest';
import { bestTable, offerQuickSeat } from './quick-seat.ts';

interface Drawn {
  card?: string;
  button?: string;
  seats?: string;
  disabled?: boolean;
}

/**
 * Returns the table that quick seat chooses from a list. Each letter of `seats` is one seat: x for
 * a player, b for a bot, - for a free seat.
 */
function pick(...tables: Drawn[]): string | undefined {
  const MARKS: Record<string, string> = { x: 'on', b: 'bot', '-': '' };
  const list = document.createElement('div');
  list.innerHTML = tables
    .map(({ card = '', button = 'gold', seats = '', disabled }, at) => {
      const marks = [...seats].map(seat => `<i class="${MARKS[seat]}"></i>`).join('');
      return `<div class="tcard ${card}"><span class="dots">${marks}</span>
        <button data-t="${at}" class="${button}" ${disabled ? 'disabled' : ''}></button></div>`;
    })
    .join('');
  return bestTable(list)?.button.dataset.t;
}

test.each<[string, Drawn[], string | undefined]>([
  [
    "the player's own table before all others",
    [
      { card: 'hasfr', seats: 'xxx-' },
      { card: 'mine', button: 'ghost', seats: 'xx' },
    ],
    '1',
  ],
  [
    'a table with a friend before one with more players',
    [{ seats: 'xxxx-' }, { card: 'hasfr', seats: 'x-' }],
    '1',
  ],
  [
    'an empty table before a full one with a friend',
    [{ card: 'hasfr', button: 'ghost', seats: 'xx' }, { seats: '--' }],
    '1',
  ],
  ['a table with players before one with bots', [{ seats: 'bbb-' }, { seats: 'x---' }], '1'],
  ['the first of equally good tables', [{ seats: 'x-' }, { seats: 'x-' }], '0'],
  ['no private table of other players', [{ card: 'priv', seats: 'xxx-' }, { seats: '--' }], '1'],
  ["the player's own private table", [{ card: 'priv mine', seats: 'x-' }, { seats: 'xx-' }], '0'],
  ['no table if none can be joined', [{ disabled: true }, { card: 'priv' }], undefined],
])('quick seat: chooses %s', (_, tables, expected) => {
  expect(pick(...tables)).toBe(expected);
});

const SITE = 'https://www.dremova.example';

test.each([
  ['the host site', `${SITE}/`, 'https://joc.dremova.example', 1],
  ['another site', `${SITE}.evil.test/`, 'https://joc.dremova.example', 0],
  ['an unknown site', '', 'https://joc.dremova.example', 0],
  ["a page of the portal on the host site's domain", `${SITE}/games/turneu/`, SITE, 0],
])('quick seat: a link with quick=1 from %s', (_, referrer, portal, joined) => {
  vi.useFakeTimers();
  vi.stubGlobal('location', new URL(`${portal}/games/sah/index.html?quick=1`));
  Object.defineProperty(document, 'referrer', { value: referrer, configurable: true });
  document.body.innerHTML = `<div id="lobby"><div id="tables"><div class="tcard">
    <button data-t="1" class="gold"></button></div></div></div>`;
  const join = vi.fn();
  document.querySelector('[data-t]')!.addEventListener('click', join);
  offerQuickSeat();
  vi.runAllTimers();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  expect(join).toHaveBeenCalledTimes(joined);
});
