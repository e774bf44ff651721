/*
 * Passes the texts of the Filcăi page to the shared match page and takes the markup from the one
 * shared by trick games.
 */
import { matchPage } from '../../pages/markup/match.ts';
import { trickMarkup } from '../../screens/match/tricks/markup.ts';

/**
 * The figures in the rules depend on each other. One suit is worth 11 + 10 + 4 + 3 + 2 = 30, four
 * suits 120, and the last trick adds 10, which makes 130 and allows the tie at 65. The score sheet
 * repeats the 130 and the limit of 33 in its own note, so a change has to be made in both places.
 */
export const page = matchPage('filcai', {
  heading: 'FILCĂI',
  title: 'Filcăi',
  texts: ['site/screens/match/tricks'],
  markup: trickMarkup(),
  intro:
    'Joc de cărți tradițional, cu cărți ungurești: 4 jucători, 2 contra 2. Miză egală; echipa câștigătoare împarte potul.',
  rules: [
    '<b>Cărțile:</b> 32 de cărți ungurești în patru culori: Ghindă, Frunză, Roșu și Dobă. Fiecare are 7, 8, 9, 10, Unter, Ober, Crai și As. De la cea mai slabă: 7, 8, 9, Unter, Ober, Crai, 10, As.',
    '<b>Echipele:</b> patru jucători, doi contra doi; partenerul stă în fața ta. Fiecare primește 8 cărți. Ultima carte a celui care împarte se arată: culoarea ei e atu, iar cartea rămâne la el.',
    '<b>Jocul:</b> începe jucătorul de după cel care a împărțit. Pui din culoarea cerută; dacă n-ai, trebuie să tai cu atu; dacă n-ai nici atu, pui orice. Ia cel mai mare atu, altfel cea mai mare carte din culoarea cerută. Cine ia levata o deschide pe următoarea.',
    '<b>Punctele din cărți:</b> As 11, 10 zece, Crai 4, Ober 3, Unter 2, restul 0. Ultima levată aduce încă 10: în total 130.',
    '<b>Runda:</b> echipa cu mai multe puncte ia 1 punct de joc; 2, dacă adversarii au strâns sub 33 („filcăi”); 3, dacă n-au luat nicio levată. La 65–65 nu ia nimeni nimic.',
    '<small>Câștigă echipa care ajunge prima la punctele mesei (o rundă, 3, 5 sau 7 puncte de joc), iar partenerii împart potul. Miza se ia la începutul partidei. Mesele se completează repede. Cine nu joacă la timp e jucat automat. Credite virtuale, fără bani reali.</small>',
  ],
});
