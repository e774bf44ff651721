/**
 * Returns rummy tiles by name: colour (r, a, n, g) and number, with `+` for the second tile of a
 * kind. `J` and `K` are the jokers.
 */
export const tiles = (names: string): number[] =>
  names
    .split(' ')
    .filter(Boolean)
    .map(name => {
      if (name === 'J' || name === 'K') return name === 'J' ? 104 : 105;
      const number = Number.parseInt(name.slice(1), 10);
      return 13 * 'rang'.indexOf(name[0]) + number - 1 + (name.endsWith('+') ? 52 : 0);
    });

export const tile = (name: string): number => tiles(name)[0];
