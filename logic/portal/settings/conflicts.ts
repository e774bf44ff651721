import { fieldOf, list, record } from '../../base/input.ts';

/**
 * Settings that belong together: within a section or table, the values of each row must not
 * decrease from left to right.
 */
const ASCENDING = [
  ['from', 'until'],
  ['minBet', 'maxBet'],
  ['minBet', 'maxSpot'],
  ['minBet', 'maxTotal'],
  ['sb', 'bb', 'minBuy', 'maxBuy'],
  ['seats', 'maxPlayers'],
];

/**
 * Finds values that are valid on their own but contradict each other. Returns an error message for
 * each.
 */
export function conflicts(value: unknown, path = ''): string[] {
  if (Array.isArray(value)) return value.flatMap((row, i) => conflicts(row, `${path}[${i}]`));
  const fields = record(value);
  const tooHigh = ASCENDING.flatMap(names => {
    const given = names.filter(name => fields[name] !== undefined);
    return given.slice(1).flatMap((name, i) => {
      const [low, high] = [fields[given[i]], fields[name]].map(Number);
      return low > high
        ? `"${path}.${given[i]}" can't be ${low}: "${path}.${name}" is only ${high}.`
        : [];
    });
  });
  const ids = Object.values(fields)
    .flatMap(list)
    .map(row => fieldOf(row, 'id'));
  const twice = ids.filter((id, i) => id !== undefined && ids.indexOf(id) < i);
  return [
    ...tooHigh,
    ...twice.map(id => `"${path}" can't have two tables with the id "${id}".`),
    ...Object.entries(fields).flatMap(([name, field]) =>
      conflicts(field, path ? `${path}.${name}` : name),
    ),
  ];
}
