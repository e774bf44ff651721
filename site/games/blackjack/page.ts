import { blackjackPage, curvedText } from '../../pages/markup/blackjack.ts';

export const page = blackjackPage({
  heading: 'JOC 21',
  title: 'Joc 21',
  rulesTitle: 'CUM SE JOACĂ 21',
  ground:
    curvedText('pays', [420, 380], 122, 'BLACKJACK PLĂTEȘTE 3 LA 2') +
    curvedText(
      'rules',
      [420, 422],
      122,
      'Dealerul stă pe 17 · dublezi pe primele 2 cărți · împarți perechile o dată',
    ),
});
