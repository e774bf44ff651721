import { blackjackPage, curvedText } from '../../pages/markup/blackjack.ts';

export const page = blackjackPage({
  heading: 'BLACKJACK 21',
  title: 'Blackjack 21',
  rulesTitle: 'CUM SE JOACĂ BLACKJACK',
  switches: {
    BJ_LAYOUT: {
      spots: [
        [226, 592],
        [563, 694],
        [960, 716],
        [1356, 694],
        [1696, 592],
      ],
      dealer: [960, 300],
    },
  },
  ground: curvedText(
    'rules',
    [480, 400],
    62,
    'Dealerul stă pe 17 · dublezi pe primele 2 cărți · împarți perechile o dată',
  ),
});
