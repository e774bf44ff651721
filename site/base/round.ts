// The pages of all games mark the root while the player is in the middle of a round: no offer may
// then cover the game.

const root = document.documentElement;
const MARK = 'in-round';

export function inRound(on: boolean): void {
  root.classList.toggle(MARK, on);
}

export const isInRound = (): boolean => root.classList.contains(MARK);
