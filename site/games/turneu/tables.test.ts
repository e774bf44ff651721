/*
 * Tests showTables through the elements it draws: the division of expected players, the label of a
 * table full of computer players, and the order of the cards. The helper evening returns a whole
 * state, in which a test replaces just the fields that matter to it. The actions do nothing, as no
 * test presses a button.
 */
import { beforeEach, expect, test } from 'vitest';
import type { Evening, TourneyPlayer } from '../../../logic/portal/tourneys/evening.ts';
import { showTables } from './tables.ts';

const nothing = () => {};
const actions = { register: nothing, unregister: nothing, follow: nothing, take: nothing };
const bot = (name: string, chips = 3000): TourneyPlayer => ({ name, bot: true, me: false, chips });
const me: TourneyPlayer = { name: 'Ana', bot: false, me: true, chips: 10 };

const evening = (part: Partial<Evening>): Evening => ({
  name: 'Turneu',
  state: 'reg',
  me: '',
  fee: 100,
  stack: 3000,
  levelMin: 5,
  seats: 3,
  dailyAt: '20:00',
  guarantee: 0,
  startAt: 0,
  registered: 0,
  tables: [],
  pool: 0,
  prizes: [],
  ...part,
});

// showTables looks these elements up by id, so they must exist before it runs. The first option is
// selected at the start, which gives the order 'std'.
beforeEach(() => {
  document.body.innerHTML = `<div id="tFilter"></div><div id="tTables"></div>
    <select id="tSort"><option value="std"><option value="players"><option value="chips"></select>`;
});

const texts = (selector: string): (string | null)[] =>
  [...document.querySelectorAll(selector)].map(each => each.textContent);

test('tournament lobby: divides the expected players among the tables while no seats are assigned', () => {
  // Twenty players at 3 tables make 7, 7 and 6. The closing 0 is the card of the final table.
  const planned = { tables: 3, players: 20, bots: 20 };
  showTables(evening({ seats: 9, planned }), actions);
  expect(
    texts('.table header > p:last-child').map(text => /Jucători: (\d+)/.exec(text ?? '')?.[1]),
  ).toEqual(['7', '7', '6', '0']);
});

test('tournament lobby: a table full of computer players counts as having room, but shows no free seat to press', () => {
  const players = [bot('Dan'), bot('Ion'), bot('Radu')];
  showTables(
    evening({ tables: [{ no: 1, name: 'Masa 1', seats: 3, hand: false, players }] }),
    actions,
  );
  expect(texts('.standing')).toEqual(['Locuri pentru tine', 'Se deschide la final']);
  expect(document.querySelectorAll('.map button')).toHaveLength(0);
  // Index 2 is the filter for free seats. It counts the table of computer players but not the
  // final one.
  expect(texts('#tFilter button')[2]).toBe('Locuri libere (1)');
});

test("tournament lobby: the player's own table comes first in every sort order", () => {
  const table = (no: number, ...players: TourneyPlayer[]) => ({
    id: `t${no}`,
    no,
    name: `Masa ${no}`,
    seats: 3,
    hand: true,
    players,
  });
  // By chips alone the order would be 2, 3, 1, with 900, 10 and 5 chips.
  const tables = [table(1, bot('Dan', 5)), table(2, bot('Ion', 900)), table(3, me)];
  showTables(evening({ state: 'run', me: 'play', tables }), actions);
  const sort = document.querySelector('select')!;
  sort.value = 'chips';
  // Setting the value from code fires no change event, so the test sends one.
  sort.dispatchEvent(new Event('change'));
  expect(texts('.table h3')).toEqual(['Masa 3', 'Masa 2', 'Masa 1']);
});
