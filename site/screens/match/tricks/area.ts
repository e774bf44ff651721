import type { Laid } from '../../../../logic/cards/tricks.ts';
import { el } from '../../../base/dom.ts';
import { calm } from '../../../base/motion.ts';
import type { Point } from '../../cards/flight.ts';

/** A finished trick lies so long before it is taken away. */
const READ_MS = 1150;
const FLIGHT_MS = 500;
const CLEAR_MS = 560;

interface TrickArea {
  host: HTMLElement;
  card(code: string): HTMLElement;
  /** Where a seat's card lies, and where its player sits. */
  place(seat: number): Point;
  spot(seat: number): Point;
  name(seat: number): HTMLElement;
  /** The cards leave for the winner. */
  leaves(): void;
  /** The table is free again. */
  taken(): void;
}

/** The cards on the table. A finished trick stays to be read, whatever is played meanwhile. */
export function trickArea({ host, card, place, spot, name, leaves, taken }: TrickArea) {
  const laid = new Map<string, HTMLElement>();
  let steps: ReturnType<typeof setTimeout>[] = [];

  const clear = () => {
    for (const step of steps) clearTimeout(step);
    steps = [];
    laid.clear();
    host.replaceChildren();
  };

  const lay = ({ seat, c }: Laid) => {
    const { x, y } = place(seat);
    const face = card(c);
    face.style.rotate = `${((seat * 47) % 13) - 6}deg`;
    const element = el('div', { style: `left: ${x}px; top: ${y}px` }, face, name(seat));
    laid.set(c, element);
    host.append(element);
  };

  const show = (cards: Laid[]) => {
    for (const [code, element] of laid) {
      if (cards.some(({ c }) => c === code)) continue;
      element.remove();
      laid.delete(code);
    }
    for (const each of cards) if (!laid.has(each.c)) lay(each);
  };

  const busy = () => steps.length > 0;

  return {
    clear,
    /** Whether a finished trick is still on show. */
    busy,
    show(cards: Laid[]): void {
      if (!busy()) show(cards);
    },
    take(cards: Laid[], winner: number): void {
      // One that is still on show makes room: its cards are none of these.
      for (const step of steps) clearTimeout(step);
      show(cards);
      const best = cards.find(({ seat }) => seat === winner);
      if (best) laid.get(best.c)?.firstElementChild?.classList.add('marked');
      const fly = () => {
        leaves();
        const to = spot(winner);
        for (const { seat, c } of cards) {
          const from = place(seat);
          const way = `translate(${to.x - from.x}px, ${to.y - from.y}px) scale(.3)`;
          laid.get(c)?.animate([{}, { transform: way, opacity: 0 }], {
            duration: calm() ? 1 : FLIGHT_MS,
            easing: 'cubic-bezier(.5, 0, .8, .6)',
            fill: 'forwards',
          });
        }
      };
      const end = () => {
        clear();
        taken();
      };
      steps = [setTimeout(fly, READ_MS), setTimeout(end, READ_MS + CLEAR_MS)];
    },
  };
}
