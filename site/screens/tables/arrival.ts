import { el } from '../../base/dom.ts';
import { wait } from '../../base/motion.ts';
import { leavingRequested, trackStake } from '../../base/pending-stakes.ts';
import { RETRY_MS } from '../../base/retry.ts';
import { askAge } from '../../player/age.ts';
import { whenGameVisible } from '../../shell/bar/rotate.ts';
import type { Answer } from './connection.ts';
import { ask } from './question.ts';

/**
 * Returns the id of the table in the page's address, if there is one. First waits until a phone has
 * been rotated and, for such a table, until the player has confirmed their age. A player who leaves
 * before that doesn't go to the table any more.
 */
export async function tableInAddress(): Promise<string | null> {
  const isVisible = whenGameVisible().then(() => true);
  if (!(await trackStake(Promise.race([isVisible, leavingRequested])))) return null;
  const table = new URLSearchParams(location.search).get('table');
  if (table) await new Promise<void>(done => askAge(show, done));
  return table;
}

/**
 * Reads the list of tables and the player's seat, so that a player who reloads the page during a
 * match returns to it. Repeats the request until it succeeds, and shows the error meanwhile.
 */
export async function readTables<List>(
  read: () => Promise<Answer<List>>,
  show: (refusal: Answer<List>) => Promise<void>,
): Promise<{ ok: true } & List> {
  for (;;) {
    const reply = await read();
    if (reply.ok) return reply;
    await show(reply);
    await wait(RETRY_MS);
  }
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
