import { el } from '../../base/dom.ts';
import { middle } from '../../base/stage.ts';
import type { Point } from '../../screens/cards/flight.ts';
import { flyAway, flyIn } from '../../screens/cards/slide.ts';
import { delayedRemoval } from '../../screens/match/tricks/delayed-removal.ts';
import { card66 } from './card.ts';
import type { S66View } from './types.ts';

type PlayedCard = S66View['table'][number];

const READ_MS = 1100;
const GONE_MS = 420;

/**
 * Shows the trick in the middle. A completed trick stays visible for a moment before it moves to
 * its winner.
 */
export function trickArea(host: HTMLElement, isBottom: (seat: number) => boolean) {
  let drawn = '';
  let cards: { c: string; root: HTMLElement }[] = [];
  const look = delayedRemoval(READ_MS, GONE_MS);

  const forget = () => {
    drawn = '';
    cards = [];
  };

  const lay = (
    table: readonly PlayedCard[],
    from: (laid: PlayedCard) => Point | undefined,
    winner = -1,
  ) => {
    const next = `${table.map(({ c }) => c).join()}|${winner}`;
    if (next === drawn) return;
    drawn = next;
    const known = cards;
    cards = table.map(laid => {
      const root =
        known.find(({ c }) => c === laid.c)?.root ??
        el('span', { class: isBottom(laid.seat) ? 'bottom' : 'top' }, card66(laid.c));
      root.classList.toggle('won', laid.seat === winner);
      return { c: laid.c, root };
    });
    for (const { c, root } of known) if (!cards.some(card => card.c === c)) root.remove();
    for (const [nth, { c, root }] of cards.entries()) {
      if (root.isConnected) continue;
      host.append(root);
      if (!known.some(card => card.c === c)) flyIn(root, from(table[nth]));
    }
  };

  return {
    clear(): void {
      look.stop();
      forget();
      host.replaceChildren();
    },
    /** Returns whether a completed trick is still shown. */
    held: look.busy,
    /** Sends a completed trick to its winner at once, to make room for the next card. */
    free: look.end,
    lay,
    complete(
      table: readonly PlayedCard[],
      winner: number,
      from: (laid: PlayedCard) => Point | undefined,
      done: () => void,
    ): void {
      look.stop();
      lay(table, from, winner);
      const leave = () => {
        const way = isBottom(winner) ? 460 : -420;
        for (const { root } of cards) {
          const { x, y } = middle(root);
          flyAway(root, { x, y: y + way }, { ms: GONE_MS, scale: 0.6 });
        }
        forget();
      };
      look.begin(leave, done);
    },
  };
}
