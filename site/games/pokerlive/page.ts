import { HOLDEM_RULES, pokerPage } from '../../pages/markup/poker.ts';

const clip = (id: string, file: string): string =>
  `<video id="${id}" src="/games/pokerlive/${file}.webm" preload="none" muted playsinline></video>`;

export const page = pokerPage({
  heading: 'POKER LIVE',
  sub: "Texas Hold'em la o masă filmată, unde crupierul împarte cărțile. Alege o masă: jetoanele se iau din creditul tău și se întorc în cont când te ridici.",
  rules: HOLDEM_RULES,
  markup: `<div class="bg live" aria-hidden="true">${clip('vDeal', 'deal')}${clip('vBoard', 'board')}</div>`,
});
