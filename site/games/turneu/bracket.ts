/*
 * Draws the plan of the tournament: the steps from registration to champion, the tables leading to
 * the final, and an explanation of each step. Everything follows from one number, the phase, which
 * phaseOf derives from the evening's state. The same number is the index of the current step, so
 * the steps, the explanations and the phases must keep the same order. Without a tournament the
 * plan is still drawn, with general texts and no tables.
 */
import type { Evening } from '../../../logic/portal/tourneys/evening.ts';
import { el } from '../../base/dom.ts';
import cup from '../../base/pictures/cup.webp';
import { fmt } from '../../base/text.ts';
import { winnerName } from '../../screens/tourney/evening.ts';
import { showPart } from '../../screens/tourney/parts.ts';
import { startLabel } from '../../screens/tourney/time.ts';

/**
 * -1 means no tournament, 0 registration, 1 play at the first tables, 2 the final table and 3 the
 * end.
 */
type Phase = -1 | 0 | 1 | 2 | 3;

/**
 * A state that is neither run nor reg counts as the end.
 */
const phaseOf = (now: Evening | undefined): Phase => {
  if (!now) return -1;
  if (now.state === 'run') return now.final ? 2 : 1;
  return now.state === 'reg' ? 0 : 3;
};

/** Returns the number of tables at the start of the tournament. */
const firstTables = (now: Evening): number =>
  (now.state === 'reg' ? now.planned?.tables : now.firstTables) ?? now.tables.length;

/**
 * From the final table on, every first table counts as closed. During phase 1 a table is also
 * closed if it is missing from the current list: with tables 1 and 3 left, table 2 gets the tick.
 * Before the start a missing table is simply not open yet.
 */
function closed(now: Evening, no: number): boolean {
  const phase = phaseOf(now);
  if (phase >= 2 || now.closedTables?.includes(no)) return true;
  return phase === 1 && now.tables.every(table => table.no !== no);
}

function bracket(now: Evening, first: number, seats: number): HTMLElement {
  const phase = phaseOf(now);
  // A node can stand in only one place, so the playing tables get clones and the original is kept
  // for the final table.
  const live = el('i', { class: 'live', title: 'În joc' });
  const table = (no: number): HTMLElement => {
    const over = closed(now, no);
    const playing = phase === 1 && !over;
    return el(
      'li',
      { class: `cell ${over ? 'done' : playing ? 'play' : ''}` },
      `Masa ${no}`,
      over && ' ✓',
      playing && live.cloneNode(),
    );
  };
  return el(
    'div',
    { class: 'way' },
    el('ul', {}, ...Array.from({ length: first }, (_, i) => table(i + 1))),
    el(
      'div',
      { class: `cell last ${phase === 3 ? 'done' : ''}` },
      el('img', { src: cup, alt: '' }),
      'Masa finală',
      phase === 3 && ' ✓',
      phase === 2 && live,
      el('small', {}, `${seats} locuri`),
    ),
  );
}

function explanations(now: Evening | undefined, seats: number): string[] {
  // Falls back to the whole pool if the first prize is missing or 0; if that is 0 too, the
  // sentence names no prize.
  const best = now && (now.prizes[0] || now.pool);
  const prize = best ? ` și premiul de ${fmt(best)} puncte` : '';
  return [
    `Te înscrii până la start, alegându-ți locul la una dintre mese. La ${now?.dailyAt || '20:00'} începe jocul.`,
    'Cine rămâne fără jetoane e eliminat. Mesele se închid pe rând și jucătorii se mută, ca mesele să rămână echilibrate.',
    `Când rămân ${seats} jucători, toți trec la masa finală.`,
    `Ultimul jucător rămas câștigă turneul${prize}.`,
  ];
}

function schema(now: Evening | undefined): HTMLElement[] {
  const phase = phaseOf(now);
  const first = now ? firstTables(now) : 0;
  const seats = now?.seats ?? 9;
  // Holds a text only during registration; in other phases, or without a tournament, the step
  // below says that registration is closed.
  const until = now && phase === 0 && `până ${startLabel(now.startAt).toLocaleLowerCase('ro')}`;
  const steps = [
    ['Înscriere', until || 'închisă'],
    ['Mesele', `${first || '–'} mese`],
    ['Masa finală', `${seats} jucători`],
    ['Campion', '1 câștigător'],
  ];
  // In phase 1, step 0 is over, step 1 is current and steps 2 and 3 stay plain. With phase -1 no
  // step is marked.
  const look = (step: number): string => (step === phase ? 'now' : step < phase ? 'over' : '');
  const texts = explanations(now, seats);
  return [
    el('h2', { class: 'title' }, 'Schema turneului'),
    el('p', {}, 'Parcursul turneului, de la primele mese până la campion.'),
    el(
      'ol',
      { class: 'rounds' },
      ...steps.map(([name, under], i) =>
        el('li', { class: look(i) }, name, el('small', {}, under)),
      ),
    ),
    ...(now ? [bracket(now, first, seats)] : []),
    el(
      'div',
      { class: 'winner' },
      el('img', { src: cup, alt: '' }),
      el('b', { class: 'label' }, 'CAMPION'),
      el('span', {}, now && phase === 3 ? winnerName(now) : 'Câștigătorul turneului'),
    ),
    el(
      'ol',
      { class: 'told' },
      ...steps.map(([name, under], i) =>
        el(
          'li',
          { class: look(i) },
          el('b', {}, name),
          el('small', {}, ` · ${under}`),
          el('p', {}, texts[i]),
        ),
      ),
    ),
  ];
}

export const showSchema = (now: Evening | undefined): void => showPart('schema', () => schema(now));
