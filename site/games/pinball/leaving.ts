import { need } from '../../base/dom.ts';
import { isInRound } from '../../base/round.ts';
import { scope } from '../../base/scope.ts';
import { seatLeaver } from '../../screens/tables/leaving.ts';
import '../../screens/tables/links.ts';
import { openDialog } from '../../screens/tables/question.ts';
import { showPanels } from './panels.ts';
import { page, running, table } from './state.ts';

/** Asks whether to give up the running game. */
const confirm = (): Promise<boolean> =>
  new Promise(decide => {
    const answer = (leaves: boolean) => () => {
      hide();
      decide(leaves);
    };
    need('leaveClose').onclick = answer(false);
    need('leaveGo').onclick = answer(true);
    const hide = openDialog(need('leave'), answer(false));
  });

/** Asks for confirmation before the player leaves a running game, which would lose the stake. */
export function askBeforeLosingGame(): void {
  const { waysOut } = seatLeaver({
    at: () => (table.S ? { id: table.S.gid, round: 1, seated: running() } : undefined),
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
