import { el } from '../base/dom.ts';
import { withEmoji } from '../base/emoji.ts';
import { fmtDown, percent } from './format.ts';
import { card, gain, note, progressBar, row, table } from './parts.ts';
import { account } from './state.ts';

const progress = (text: string, value: number, need: number): HTMLElement =>
  el(
    'div',
    { class: 'way' },
    el(
      'p',
      { class: 'line' },
      el('span', {}, text),
      el('b', { class: 'number' }, `${fmtDown(Math.min(value, need))} / ${fmtDown(need)}`),
    ),
    progressBar(text, percent(value, need)),
  );

export function levelSection(): HTMLElement[] {
  const { level, last, levels, maxBet, bonus, spins, needSpins, played, needPlayed } =
    account().level;
  return [
    card(
      'Nivel și progres',
      '',
      el(
        'div',
        { class: 'line' },
        el(
          'div',
          {},
          el('p', { class: 'title' }, `Nivel ${level}`),
          el(
            'p',
            {},
            ...(last
              ? withEmoji('Ai ajuns la nivelul maxim! 👑')
              : [`din ${levels} · pariul maxim la sloturi: ${fmtDown(maxBet)}`]),
          ),
        ),
        !last &&
          el('p', { class: 'reward' }, `La nivelul ${level + 1} primești`, gain(fmtDown(bonus))),
      ),
      ...(last
        ? []
        : [
            progress('Rotiri în nivelul acesta', spins, needSpins),
            progress('Puncte (credite pariate)', played, needPlayed),
            note(
              'Treci la nivelul următor când ai atât rotirile, cât și punctele. Nivelurile mai mari deblochează pariuri mai mari.',
            ),
          ]),
    ),
    card('Toate nivelurile', '', allLevels(level)),
  ];
}

const allLevels = (mine: number): HTMLElement =>
  table(
    ['Nivel', 'Pariu maxim', 'Rotiri', 'Puncte', 'Bonus la trecere'],
    account().level.table.map(({ level, maxBet, spins, played, bonus }) =>
      row(
        [
          el('b', {}, `${level === mine ? '★ ' : ''}Nivel ${level}`),
          fmtDown(maxBet),
          spins ? fmtDown(spins) : '–',
          played ? fmtDown(played) : '–',
          spins ? gain(fmtDown(bonus)) : '–',
        ],
        level === mine,
      ),
    ),
    [2, 3],
  );
