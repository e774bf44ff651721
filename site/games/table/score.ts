import type { TableGameView } from '../../../logic/boards/backgammon/match.ts';
import { need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { setText } from '../../base/text.ts';

/**
 * Shows the score of a match with several hands. The points of the player at the bottom come first.
 */
export function scoreBox() {
  const [box, own, other] = ['tScore', 'tsA', 'tsB'].map(id => need(id));
  return {
    show(game: TableGameView | null | undefined, bottom: number, seated: boolean): void {
      box.hidden = !game || game.target <= 1;
      if (!game || box.hidden) return;
      setText(need('tsHead'), `PARTIDĂ PÂNĂ LA ${game.target}`);
      setText(own, game.score[bottom]);
      setText(other, game.score[1 - bottom]);
      own.classList.toggle('me', seated);
      setText(need('tsHand'), `Mâna ${game.hand} · marte = 2 puncte`);
    },
    pop(): void {
      for (const number of [own, other]) restartAnimation(number, 'pop');
    },
  };
}
