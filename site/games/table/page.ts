/*
 * Builds the page of the classic game from the shared match page, combining the common board
 * markup and rules with this game's own texts on stakes and on paying double.
 */
import { matchPage } from '../../pages/markup/match.ts';
import { aim, hands, moving, tableMarkup } from './markup.ts';

export const page = matchPage('table', {
  heading: 'TABLE',
  title: 'Table clasice',
  label: 'Table',
  credit: 'CONT',
  markup: tableMarkup,
  intro: 'Table clasice, 1 la 1. Miză egală, câștigătorul ia potul. La marte se plătește dublu.',
  rules: [
    aim,
    ...moving,
    '<b>Marte:</b> dacă adversarul n-a scos nicio piesă, plătește dublu, adică încă o miză.',
    hands,
    '<small>Miza se ia din cont la începutul partidei, iar câștigătorul ia potul. Cine nu mută la timp e jucat automat. Creditele sunt virtuale.</small>',
  ],
});
