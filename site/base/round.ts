// Game pages mark the root element while the player is in a round. Offers and other windows that
// open by themselves wait until the round is over.

const root = document.documentElement;
const MARK = 'in-round';

export function inRound(on: boolean): void {
  root.classList.toggle(MARK, on);
}

export const isInRound = (): boolean => root.classList.contains(MARK);
