/*
 * Builds the static billiards page by giving matchPage the names, the introduction and the rules,
 * with the table markup coming from the shared pool helper. The rules mix texts specific to
 * eight-ball with two shared entries at the end.
 */
import { matchPage } from '../../pages/markup/match.ts';
import { closing, howToPlay, poolMarkup } from '../../screens/match/pool/markup.ts';

/**
 * The rules contain HTML tags, so a literal angle bracket in them would have to be escaped.
 */
export const page = matchPage('biliard', {
  heading: 'BILIARD',
  title: 'Biliard',
  markup: poolMarkup({ hall: 'Sala de biliard', table: 'Masa de biliard', turn: 'Biliard 8' }),
  texts: ['site/screens/match/pool'],
  intro:
    'Biliard 8, 1 la 1, cu alt jucător sau cu calculatorul. Miză egală, câștigătorul ia potul.',
  rulesTitle: 'CUM SE JOACĂ BILIARD 8',
  rules: [
    '<b>Scopul:</b> bagi toate bilele grupei tale și apoi, la final, bila 8.',
    '<b>Grupele:</b> după spargere masa e deschisă. Prima bilă băgată fără greșeală îți dă grupa: PLINE (1–7) sau CU DUNGĂ (9–15). Cât timp bagi bile de-ale tale, mai lovești o dată.',
    '<b>Greșeli:</b> bila albă intră în buzunar, nu atinge nicio bilă, atinge întâi o bilă care nu e a ta sau nimic nu ajunge la mantinelă. Adversarul pune atunci bila albă unde vrea.',
    '<b>Bila 8:</b> băgată înainte de terminarea grupei sau cu greșeală, pierzi partida. La spargere se întoarce pe masă.',
    howToPlay(),
    closing,
  ],
});
