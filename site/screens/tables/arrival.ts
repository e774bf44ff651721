import { el } from '../../base/dom.ts';
import { askAge } from '../../player/age.ts';
import { whenTurned } from '../../shell/bar/rotate.ts';
import { ask } from './question.ts';

/**
 * The table that the address names. Whoever comes by a link to it was not asked in the lobby, and
 * must see the table before anything begins there.
 */
export async function invitedTo(): Promise<string | null> {
  await whenTurned();
  const table = new URLSearchParams(location.search).get('table');
  if (table) await new Promise<void>(done => askAge(show, done));
  return table;
}

const show: Parameters<typeof askAge>[0] = (title, body, choices) => {
  const text = el('span', {}, ...body.flatMap(each => [el('span', {}, each), ' ']));
  ask(
    title,
    text,
    choices.map(([label, style, act]) => [label, style === 'alt' ? 'ghost' : 'gold', act]),
    () => show(title, body, choices),
  );
};
