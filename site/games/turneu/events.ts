import { el } from '../../base/dom.ts';
import { toast } from '../../base/toast.ts';
import type { Connection } from '../../screens/tables/connection.ts';
import { ask } from '../../screens/tables/question.ts';
import type { EveningEvents } from '../../screens/tourney/evening.ts';
import { showPrizes } from '../../screens/tourney/evening-prizes.ts';
import { goTo, tablePage } from './addresses.ts';

const MOVE_MS = 3500;
const LONG = 6000;

/** Opens the table after a delay, in which the player can read that this will happen. */
export const goToTable = (table?: string): void => {
  setTimeout(() => goTo(tablePage(table)), MOVE_MS);
};

/** Shows the tournament's events as messages; calls `ended` when the tournament is over. */
export function followEvents(
  { on }: Pick<Connection<EveningEvents>, 'on'>,
  ended: () => void,
): void {
  on('tStart', ({ name, table, back }) => {
    // With `back`, the tournament was already running when the page was opened: the player wants to
    // look at it, not to be led to the table.
    if (back) return;
    const text = el('span', {}, el('b', {}, name), ': te așteaptă masa ta. Te ducem acolo…');
    ask('A ÎNCEPUT TURNEUL!', text, [['MERGI LA MASĂ', 'gold', () => goTo(tablePage(table))]]);
    goToTable(table);
  });
  on('tSoon', ({ name, min, at }) => {
    if (min > 5) {
      return toast(`Turneul începe în ${min} de minute (la ${at}). Ești înscris!`, LONG);
    }
    const text = `${name}: la ${at} ești dus automat la masa ta. Ține pagina deschisă.`;
    ask('TURNEUL ÎNCEPE ÎN 5 MINUTE', text, [['AM ÎNȚELES']]);
  });
  on('tFinal', ({ players }) => toast(`Masa finală: au rămas ${players} jucători!`, 4000));
  showPrizes({ on });
  on('tDone', ({ winner }) => {
    toast(`Turneul s-a încheiat.${winner ? ` Campion: ${winner.name}` : ''}`, LONG);
    ended();
  });
  on('tCancel', ({ why }) =>
    toast(`Turneul a fost anulat: ${why} Taxa ți-a fost returnată.`, 5000),
  );
}
