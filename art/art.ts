import { join } from 'node:path';
import { isDue, note } from './due.ts';
import type { Work } from './work.ts';
import { works } from './works.ts';

// npm run art            generates all files whose sources have changed
// npm run art -- NAME    generates all files whose path contains NAME
// npm run art -- --keep  marks all files as up to date without generating them, after a change of
//                        the sources that doesn't alter the results

const TOP = join(import.meta.dirname, '..');
const [name] = process.argv.slice(2);

const wanted = (work: Work) => (name && name !== '--keep' ? work.to.includes(name) : isDue(work));

for (const work of works.filter(wanted)) {
  if (name !== '--keep') {
    const start = performance.now();
    await work.make(join(TOP, work.to));
    console.log(`${work.to}  ${((performance.now() - start) / 1000).toFixed(1)} s`);
  }
  note(work);
}
