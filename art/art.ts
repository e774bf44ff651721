import { join } from 'node:path';
import { isDue, note } from './due.ts';
import type { Work } from './work.ts';
import { works } from './works.ts';

// npm run art            makes what has changed since it was last made
// npm run art -- NAME    makes all whose address contains NAME
// npm run art -- --keep  accepts the results as they lie, after a change that alters none of them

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
