import './table-list.css';
import { el, need } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { tableList } from '../casino/table-list.ts';
import { seatDots } from '../tables/seat-dots.ts';
import type { PokerNet, PokerRow } from './net.ts';

interface ListOptions {
  net: PokerNet;
  atTable(): boolean;
  choose(id: string, seatedAt: string | null): void;
  /**
   * Private tables: `decorate` completes their cards in the list, `offer` shows or hides the button
   * that creates a private table.
   */
  friends: { decorate(card: HTMLElement, row: PokerRow): void; offer(open: boolean): void };
}

/** The window that lists all tables and, on pages that have it, the evening tournament. */
export function pokerList({ net, atTable, choose, friends }: ListOptions) {
  let tour: HTMLElement | undefined;

  const heading = (text: string, under: string, sign?: Node): HTMLElement =>
    el('h3', { class: 'part' }, sign, el('b', { class: 'title' }, text), el('small', {}, under));

  /**
   * Divides the list into regular tables and the tournament. Returns the element for the
   * tournament's card.
   */
  const divide = (): HTMLElement => {
    const row = el('div', { id: 'tourRow' });
    need('tables').before(heading('MESE OBIȘNUITE', 'joacă oricine, oricând'));
    const under = 'separat de mesele obișnuite · doar pentru cei înscriși';
    need('tables').after(el('hr'), heading('TURNEUL DE AZI', under, icon('trophy')), row);
    return row;
  };

  const list = tableList<PokerRow>({
    net: {
      on: net.on as never,
      async lobby() {
        const reply = await net.lobby();
        if (reply.ok) friends.offer(reply.privOn !== false);
        return reply;
      },
    },
    face: {
      closed: 'Pokerul este temporar indisponibil.',
      note: '',
      demoNote: 'Mod demo: joci pe acest dispozitiv.',
      stakes: ({ sb, bb }) => [`${fmt(sb)} / ${fmt(bb)}`, 'BLINDURI'],
      details: row => [
        el('p', {}, `Intrare: ${fmt(row.minBuy)} – ${fmt(row.maxBuy)}`),
        seatDots(row),
      ],
      decorate: friends.decorate,
      drawn() {
        if (!scope.VeskTourney) return;
        tour ??= divide();
        scope.VeskTourney.lobbyCard(tour);
      },
    },
    atTable,
    choose,
  });
  return list;
}
