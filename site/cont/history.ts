import { el } from '../base/dom.ts';
import { fmtDown, gameName, since } from './format.ts';
import { card, note, row, table } from './parts.ts';
import { account } from './state.ts';

export function historySection(): HTMLElement[] {
  const { games, totals } = account();
  const figures: [number, string][] = [
    [totals.spins, 'rotiri la sloturi'],
    [totals.won, 'credite câștigate'],
    [totals.bestWin, 'cel mai mare câștig'],
    [totals.favorites, 'jocuri favorite'],
  ];
  const rows = games.map(({ game, rounds, won, at }) =>
    row([
      el('b', {}, gameName(game)),
      fmtDown(rounds),
      fmtDown(won),
      since(at),
      el('a', { href: `/jocuri/${encodeURIComponent(game)}`, target: '_blank' }, 'Joacă ›'),
    ]),
  );
  return [
    card(
      'Istoric jocuri',
      games.length === 1 ? 'Un joc jucat' : `${games.length} jocuri jucate`,
      el(
        'div',
        { class: 'figures' },
        ...figures.map(([value, text]) =>
          el('p', { class: 'plate' }, el('b', { class: 'number' }, fmtDown(value)), text),
        ),
      ),
      rows.length > 0
        ? table(['Joc', 'Runde', 'Câștigat', 'Ultima dată', ''], rows, [2])
        : note(
            'Încă nu ai jucat nimic de când avem istoricul. Jocurile tale apar aici imediat ce joci.',
          ),
    ),
  ];
}
