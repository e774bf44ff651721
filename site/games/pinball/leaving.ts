import { need } from '../../base/dom.ts';
import { isInRound } from '../../base/round.ts';
import { scope } from '../../base/scope.ts';
import { seatLeaver } from '../../screens/tables/leaving.ts';
import '../../screens/tables/links.ts';
import { showPanels } from './panels.ts';
import { page, running, table } from './state.ts';

let answer: (leaves: boolean) => void = () => {};

/** Asks whether to give up the running game. A question that is already open ends with "no". */
function confirm(): Promise<boolean> {
  answer(false);
  need('leave').hidden = false;
  return new Promise(done => {
    answer = done;
  });
}

/** Asks for confirmation before the player leaves a running game, which would lose the stake. */
export function askBeforeLosingGame(): void {
  const press = (id: string, leaves: boolean) =>
    need(id).addEventListener('click', () => {
      need('leave').hidden = true;
      answer(leaves);
    });
  press('leaveClose', false);
  press('leaveGo', true);
  const { waysOut } = seatLeaver({
    at: () => (table.S ? { id: table.S.gid, round: 1, joined: running() } : undefined),
    async leave() {
      table.S = null;
      showPanels();
      return { ok: true };
    },
    confirm,
  });
  // A pinball game runs in the page, so closing or reloading the page would end the game.
  addEventListener('beforeunload', event => {
    if (isInRound() || page.busy) event.preventDefault();
  });
  // Pinball has no tables.
  scope.VeskTables = { goTo() {}, plays: running, ...waysOut };
}
