/*
 * Describes the page of the Romanian-rules backgammon table, reusing the markup of the plain table
 * page. Its rules join passages imported from there with ones written here about who starts and
 * how a match is scored.
 */
import { matchPage } from '../../pages/markup/match.ts';
import { aim, hands, moving, tableMarkup } from '../table/markup.ts';

/**
 * The moving entry is spread because it holds several rules, while aim and hands are one entry
 * each.
 */
export const page = matchPage('table_ro', {
  heading: 'TABLE ROMÂNEȘTI',
  switches: { TB_GAME: 'table_ro' },
  texts: ['site/games/table'],
  credit: 'CONT',
  markup: tableMarkup,
  intro:
    'Table cu reguli românești, 1 la 1. Partidă până la 3, 5 sau 7 puncte; marte = 2 puncte. Câștigătorul ia potul.',
  rules: [
    aim,
    '<b>Cine începe:</b> fiecare dă cu un zar, iar la egalitate se dă din nou. Începe zarul mai mare și joacă amândouă zarurile. Mâinile următoare le începe câștigătorul celei dinainte.',
    ...moving,
    '<b>Partida și marte:</b> se joacă până la 3, 5 sau 7 puncte, după masă. O mână aduce 1 punct, iar cu marte (adversarul n-a scos nicio piesă) 2 puncte. Nu există cub de dublare. La mesele cu o singură mână, marte se plătește dublu.',
    hands,
    '<small>Miza se ia din cont o singură dată, la începutul partidei, iar câștigătorul ia potul. Cine nu mută la timp e jucat automat. Creditele sunt virtuale.</small>',
  ],
});
