/*
 * Draws the schema of a knockout tournament: a strip of rounds, the bracket with one column per
 * round, the champion, and a sentence about each round. All of it comes from one info object, in
 * which the position in `rounds` and in `bracket` is the same round number, counted from 0.
 * `schema` works out which round is current and passes each cell and round to the helpers for
 * naming, linking and explaining. Without a current tournament, only the heading is left.
 */
import type { Info, Tournament } from '../../../../logic/portal/tourneys/knockout.ts';
import { el } from '../../../base/dom.ts';
import cup from '../../../base/pictures/cup.webp';
import { fmt } from '../../../base/text.ts';
import { showPart } from '../parts.ts';
import { count } from '../records.ts';
import { KT, tablePage } from './addresses.ts';

type Cell = Tournament['bracket'][number][number];

/**
 * Finds the first round that still has an unfinished table. The result is -1 once every table is
 * done, which matches no round, so nothing is then highlighted as current.
 */
const currentRound = ({ bracket }: Tournament): number =>
  bracket.findIndex(cells => cells.some(({ status }) => status !== 'done'));

function cellOf({ status, id, no }: Cell, round: number, info: Info): HTMLElement {
  const { rounds } = info;
  const last = round === rounds.length - 1;
  // The last round is tested first because its table goes without a number. With three rounds,
  // round 0 gives "Masa 4", round 1 the name of the round and the number, and round 2 "Masa
  // finală".
  const name = last ? 'Masa finală' : round === 0 ? `Masa ${no}` : `${rounds[round]} ${no}`;
  const content = [
    last && el('img', { src: cup, alt: '' }),
    name,
    status === 'done' && ' ✓',
    status === 'play' && el('i', { class: 'live', title: 'În joc' }),
  ];
  const look = `cell ${status}${last ? ' last' : ''}`;
  // Only a running table with an id becomes a link. Without the id, `tablePage` would lead to the
  // player's own table instead of this one.
  const open = status === 'play' && id;
  return el(
    'li',
    {},
    open
      ? el('a', { class: look, href: tablePage(info, id) }, ...content)
      : el('span', { class: look }, ...content),
  );
}

function explain(round: number, info: Info, now: Tournament): string {
  const { rounds, adv } = info;
  if (round === 0) {
    const who = adv > 1 ? `primii ${adv} de la fiecare masă` : 'câștigătorul fiecărei mese';
    const tables = now.bracket[0]?.length ?? 0;
    return `Primul tur. Jucătorii sunt împărțiți la ${tables} mese, iar ${who} se califică în ${rounds[1] ?? 'finală'}.`;
  }
  if (round === rounds.length - 1) {
    // `||` lets a first prize of 0 fall back to the whole pool, just like a missing one. The
    // phrase is used only if `prizes` is set.
    const prize = `, care primește premiul de ${fmt(now.prizes?.[0] || now.pool)} puncte`;
    return `Marea finală! Se decide câștigătorul turneului${now.prizes ? prize : ''}.`;
  }
  // Neither the first nor the last round gets this far, so both neighbours in `rounds` exist.
  return `Calificații din ${rounds[round - 1]} joacă pentru un loc în ${rounds[round + 1]}.`;
}

/** Explains how ranks are decided; needed if more than one player of each table advances. */
function placing(): HTMLElement {
  // The penalty points are described differently for the one game in which tiles are not kept on a
  // rack.
  const points = KT.game === 'remi_tabla' ? 'în afara formațiilor' : 'rămase pe suport';
  const rest = `Locurile 2, 3 și 4 se dau după punctele ${points}: cele mai puține sunt primele.`;
  return el('p', {}, 'La fiecare masă, cine închide ia locul 1. ', rest);
}

function schema(info: Info): Node[] {
  const { rounds, current: now } = info;
  const heading = [
    el('h2', { class: 'title' }, 'Schema turneului'),
    el('p', {}, `Parcursul competiției – de la ${rounds[0] ?? 'primul tur'} până la campion.`),
    ...(info.adv > 1 ? [placing()] : []),
  ];
  if (!now) return heading;
  const running = now.state === 'run';
  const here = currentRound(now);
  const look = (round: number): string => {
    // The check for `running` keeps the first round from being marked as current during
    // registration, when its tables are unfinished too. A round without an entry in `bracket` gets
    // no class.
    if (running && round === here) return 'now';
    return now.bracket[round]?.every(({ status }) => status === 'done') ? 'over' : '';
  };
  // The general wording stays until the tournament is done and its winner has a name.
  const champion = (now.state === 'done' && now.winner?.name) || 'Câștigătorul turneului';
  return [
    ...heading,
    el(
      'ol',
      { class: 'rounds' },
      ...rounds.map((name, round) => {
        const tables = count(now.bracket[round]?.length ?? 0, 'masă', 'mese');
        return el('li', { class: look(round) }, name, el('small', {}, `(${tables})`));
      }),
    ),
    el(
      'div',
      { class: 'bracket' },
      ...now.bracket.map((cells, round) =>
        el('ul', {}, ...cells.map(cell => cellOf(cell, round, info))),
      ),
    ),
    el(
      'div',
      { class: 'winner' },
      el('img', { src: cup, alt: '' }),
      now.state === 'done' && el('b', { class: 'label' }, 'CAMPION'),
      el('span', {}, champion),
    ),
    el(
      'ol',
      { class: 'told' },
      ...rounds.map((name, round) =>
        el('li', { class: look(round) }, el('b', {}, name), el('p', {}, explain(round, info, now))),
      ),
    ),
  ];
}

export const showSchema = (info: Info): void => showPart('schema', () => schema(info));
