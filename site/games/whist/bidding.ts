import { sum } from '../../../logic/cards/whist/rules.ts';
import { el, need } from '../../base/dom.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { setText } from '../../base/text.ts';
import { redraw } from '../../screens/match/redraw.ts';
import type { WhistState } from './types.ts';

/** The box in which players bid how many tricks they will take. */
export function biddingBox(bid: (n: number) => void) {
  rovingFocus(need('bidBtns'));
  // The box opens by itself. A click or key pressed right after that was meant for something else.
  const action = followAction();
  return (game: WhistState['game'] | undefined, open: boolean): void => {
    const opens = open && need('wBid').hidden;
    need('wBid').hidden = !open || !game;
    if (!open || !game) return;
    if (opens) action.pause(REACTION_MS);
    const { k, forbidden, bids, hand } = game;
    redraw(need('bidBtns'), [hand, k, forbidden], () =>
      Array.from({ length: k + 1 }, (_, n) =>
        el(
          'button',
          {
            type: 'button',
            class: 'button',
            disabled: n === forbidden,
            onClick: (event: Event) => action.isNoticed(event.timeStamp) && bid(n),
          },
          n,
        ),
      ),
    );
    const made = sum(bids);
    const note =
      forbidden < 0
        ? `S-au licitat până acum ${made} din ${k}.`
        : `Ești ultimul: nu poți zice ${forbidden} (s-au licitat ${made} din ${k}).`;
    setText(need('bidNote'), note);
    // Moves the keyboard focus into the box, unless it is in use elsewhere, as in the chat.
    if (opens && document.activeElement === document.body)
      need('bidBtns').querySelector<HTMLElement>('button:enabled')?.focus();
  };
}
