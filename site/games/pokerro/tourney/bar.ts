import type { TourneyStatus } from '../../../../logic/poker/view.ts';
import { need } from '../../../base/dom.ts';
import { fitLine } from '../../../base/fit.ts';
import { fmt, setText } from '../../../base/text.ts';
import { clockText, countdown } from '../../../screens/tourney/time.ts';

/** Shows the tournament's blinds and the player's rank, and a countdown before the first hand. */
export function tourneyBar(openBoard: () => void) {
  const box = need('tHud');
  const wait = need('tWait');
  let over: ReturnType<typeof setTimeout> | undefined;
  need('thBoard').addEventListener('click', openBoard);
  for (const line of ['thName', 'thBlinds']) fitLine(need(line));

  const hideWait = (): void => {
    wait.hidden = true;
  };

  function showWait({ startIn, stack }: TourneyStatus): void {
    clearTimeout(over);
    wait.hidden = startIn <= 0;
    if (wait.hidden) return;
    const text = `Toți pornesc cu ${fmt(stack)} jetoane. Începem când ajung toți jucătorii, cel târziu în:`;
    setText(need('twText'), text);
    need('twTime').replaceChildren(countdown(startIn, clockText));
    over = setTimeout(hideWait, startIn);
  }

  // The word "din" is a separate text node, because between two numbers it could not be translated.
  const rankText = ({ rank, out, left }: TourneyStatus): string[] => {
    if (!rank) return ['–'];
    return out ? [`${rank} (eliminat)`] : [`${rank}`, ' din ', `${left}`];
  };

  return {
    show(tour: TourneyStatus): void {
      box.hidden = false;
      const title = tour.final ? 'MASA FINALĂ' : 'TURNEU';
      setText(need('thName'), title);
      setText(need('thTable'), tour.table);
      need('thTable').hidden = tour.table === title;
      setText(need('thLevel'), `NIVEL ${tour.level}`);
      setText(need('thBlinds'), `${fmt(tour.sb)} / ${fmt(tour.bb)}`);
      setText(need('thNext'), `următorul ${fmt(tour.next[0])} / ${fmt(tour.next[1])} în`);
      need('thIn').parentElement!.hidden = tour.left === 1;
      need('thIn').replaceChildren(countdown(tour.nextIn, clockText));
      setText(need('thLeft'), `${fmt(tour.left)} / ${fmt(tour.entrants)}`);
      need('thRank').replaceChildren(...rankText(tour));
      setText(need('thAvg'), fmt(tour.avg));
      showWait(tour);
    },
    hide(): void {
      clearTimeout(over);
      box.hidden = true;
      hideWait();
    },
  };
}
