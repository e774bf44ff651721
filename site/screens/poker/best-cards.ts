import type { PokerState } from './net.ts';

/** Highlights the cards of the winning hands, and dims the other community cards. */
export function markBest(
  { result, seats }: PokerState,
  board: HTMLElement[],
  cardsOf: (seat: number) => HTMLElement[],
): void {
  const winners = result?.showdown ? result.winners : [];
  const best = new Set(winners.flatMap(winner => winner.best));
  for (const card of board) {
    card.classList.toggle('marked', best.has(card.dataset.c ?? ''));
    card.classList.toggle('dimmed', best.size > 0 && !best.has(card.dataset.c ?? ''));
  }
  for (const seat of seats.keys()) {
    const won = new Set(winners.filter(winner => winner.seat === seat).flatMap(({ best }) => best));
    for (const card of cardsOf(seat))
      card.classList.toggle('marked', won.has(card.dataset.c ?? ''));
  }
}
