// Game pages mark the root element while the player is in a round. Offers and other windows that
// open by themselves wait until the round is over.

const root = document.documentElement;
const ROUND_CLASS = 'in-round';

export function setInRound(on: boolean): void {
  root.classList.toggle(ROUND_CLASS, on);
}

export const isInRound = (): boolean => root.classList.contains(ROUND_CLASS);
