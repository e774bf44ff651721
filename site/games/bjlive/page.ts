import { blackjackPage } from '../../pages/markup/blackjack.ts';

export const page = blackjackPage({
  heading: 'BLACKJACK LIVE',
  title: 'Blackjack Live',
  rulesTitle: 'CUM SE JOACĂ BLACKJACK',
  switches: {
    BJ_LAYOUT: {
      spots: [
        [370, 650],
        [650, 760],
        [960, 800],
        [1270, 760],
        [1550, 650],
      ],
      dealer: [960, 500],
    },
  },
  ground: `<img id="dPoster" src="/games/bjlive/img/dPoster.webp" alt="">
    <video id="dVid" src="/games/bjlive/deal.webm" muted playsinline preload="auto" aria-hidden="true"></video>`,
  before: ['site/games/bjlive/bjlive.ts'],
});
