import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { SLOT_THEMES } from '../../logic/slots/themes/index.ts';

const KB = 1024;

test.each(Object.values(SLOT_THEMES))('$id: all its pictures exist and are small enough', theme => {
  const folder = join(import.meta.dirname, '../../public/games', theme.id, theme.img);
  const size = (name: string) => {
    const file = join(folder, `${name}.webp`);
    return existsSync(file) ? statSync(file).size : Number.NaN;
  };
  const heavyOrMissing = theme.symbols.map(({ id }) => id).filter(id => !(size(id) < 25 * KB));
  const remedy = `Describe the pictures in art/slots/${theme.id}.ts and run npm run art`;
  expect(heavyOrMissing, remedy).toEqual([]);
  expect(size('bg'), remedy).toBeLessThan(220 * KB);
});
