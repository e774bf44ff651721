import { expect, test } from 'vitest';
import { finishTable, newBracket, readyTables } from './bracket.ts';

test('players who advance meet the best players of the neighbouring table', () => {
  const names = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h'];
  const players = names.map(name => ({ name, place: undefined as number | undefined }));
  const format = { rounds: ['Semifinale', 'Finală'], seats: 4, adv: 2 };
  const bracket = newBracket(format, [players.slice(0, 4), players.slice(4)]);
  const [first, second] = readyTables(bracket);
  const [a, b, c, d, e, f, g, h] = players;
  finishTable(bracket, second, [h, g, f, e]);
  expect(readyTables(bracket)).toEqual([first]);
  finishTable(bracket, first, [b, a, d, c]);
  const [final] = readyTables(bracket);
  expect(final.players).toEqual([b, a, h, g]);
  finishTable(bracket, final, [g, b, h, a]);
  expect(players.map(({ place }) => place)).toEqual([4, 2, 6, 5, 8, 7, 1, 3]);
  expect([c, d, e, f].every(({ place }) => place! > 4)).toBe(true);
});
