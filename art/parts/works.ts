import { emoji } from '../emoji.ts';
import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { windowFrame } from './frame.ts';
import { grain, lilies } from './grounds.ts';

// Pictures that look.css uses, and the emoji that all pages share.

const picture = (name: string, from: string, make: Work['make']): Work => ({
  to: `site/base/pictures/${name}.webp`,
  from: `parts/${from}.ts`,
  make,
});

const signs = (size: number, codes: Record<string, string>): Work[] =>
  Object.entries(codes).map(([name, code]) =>
    picture(name, 'works', file => emoji(code, size, file)),
  );

export const parts: Work[] = [
  picture('frame', 'frame', file => save(windowFrame(), file, 25_000, 80)),
  picture('grain', 'grounds', file => save(grain(), file, 8_000, 30)),
  picture('lilies', 'grounds', async file => save(await lilies(), file, 8_000, 60)),
  ...signs(80, {
    wave: '1f44b',
    clover: '1f340',
    clap: '1f44f',
    cool: '1f60e',
    timer: '23f1-fe0f',
    sweat: '1f605',
    shake: '1f91d',
    bolt: '26a1',
    thumb: '1f44d',
    crown: '1f451',
    bell: '1f514',
    people: '1f465',
  }),
  ...signs(200, { party: '1f389', disk: '1f4be' }),
];
