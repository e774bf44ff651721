import { guardLeaving } from '../../base/back-button.ts';
import { need } from '../../base/dom.ts';
import { goHome } from '../../base/navigation.ts';
import { scope } from '../../base/scope.ts';
import '../../screens/tables/links.ts';
import { showPanels } from './panels.ts';
import { page, running, table } from './state.ts';

let answer: (leaves: boolean) => void = () => {};

/** Asks whether to give up the running game. Resolves to false if the player stays. */
function confirmLeaving(): Promise<boolean> {
  answer(false);
  // An open friends window would cover the question.
  scope.SocialUI?.close();
  need('leave').hidden = false;
  return new Promise(done => {
    answer = done;
  });
}

/** Gives up the game, so that the browser needn't ask again when the page closes. */
function giveUp(): void {
  table.S = null;
  showPanels();
}

async function home(): Promise<void> {
  if (running()) {
    if (!(await confirmLeaving())) return;
    giveUp();
  }
  goHome();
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
  guardLeaving(running, home);
  // A pinball game runs in the page, so closing or reloading the page would end the game.
  addEventListener('beforeunload', event => {
    if (running() || page.busy) event.preventDefault();
  });

  // A friend's invitation is accepted only after the player has agreed to lose the game, and the
  // game is given up only after the server has confirmed the seat.
  scope.VeskTables = {
    goTo() {}, // pinball has no tables
    plays: running,
    async mayLeave() {
      const game = running() ? table.S : null;
      if (!game) return undefined;
      return (await confirmLeaving()) && { id: game.gid, round: 1 };
    },
    async leave(lost) {
      if (!running()) return true;
      if (!lost && !(await confirmLeaving())) return false;
      giveUp();
      return true;
    },
  };
}
