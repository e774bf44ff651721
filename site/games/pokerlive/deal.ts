import { need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import type { Point } from '../../screens/cards/flight.ts';
import type { DealTools } from '../../screens/poker/extensions.ts';
import { at, cardsAt } from '../../screens/poker/layout.ts';

// Animates the deal: the film ends with cards in the boxes printed on the table, and from there
// they fly to the players.

const BOXES = [at(641, 796), at(809, 802), at(961, 807), at(1120, 804), at(1284, 800)];
const MIDDLE = BOXES[2];
/** Where the player's own two cards lie. */
const OWN = [at(915, 779), at(1029, 779)];

const APART_MS = 110;
const FLIGHT_MS = 560;
const LATEST_MS = 900;
const EASING = 'cubic-bezier(0.3, 0.7, 0.3, 1)';

const nearest = (x: number): Point =>
  BOXES.reduce((best, box) => (Math.abs(box.x - x) < Math.abs(best.x - x) ? box : best));

/** Returns a card's keyframes: flat on the table, then turning upright on its way to the player. */
function path(from: Point, to: Point): Keyframe[] {
  const pose = (part: number, width: number, height: number): Keyframe => {
    const x = from.x + (to.x - from.x) * part;
    const y = from.y + (to.y - from.y) * part;
    const transform = `translate(${x}px, ${y}px) translate(-50%, -50%) scale(${width}, ${height})`;
    return { transform, offset: part, opacity: 1 };
  };
  return [pose(0, 0.95, 0.38), pose(0.35, 1, 0.8), pose(1, 1, 1)];
}

let showTimer: ReturnType<typeof setTimeout> | undefined;

export function dealFromBoxes({ S, posOf, fly, cardEl, play }: DealTools): void {
  if (reducedMotion()) return play('deal');
  const seats = [...S.seats.keys()].filter(seat => S.seats[seat]?.inHand);
  const count = 2 * seats.length;
  for (let k = 0; k < count; k++) {
    const seat = seats[k % seats.length];
    const seatLayout = posOf(seat);
    const own = seat === S.you;
    const from = own ? MIDDLE : nearest(seatLayout.av.x);
    const to = own ? OWN[Math.floor(k / seats.length)] : cardsAt(seatLayout);
    setTimeout(() => {
      play('deal');
      const card = cardEl();
      card.classList.add('flying', 'dealt');
      fly.append(card);
      const way = card.animate(path(from, to), { duration: FLIGHT_MS, easing: EASING });
      way.onfinish = () => card.remove();
      // In a background tab, the animation's finish event may never come.
      setTimeout(() => card.remove(), LATEST_MS);
    }, APART_MS * k);
  }
  // The players' cards are drawn already. They stay hidden until the flying cards have arrived.
  const stage = need('stage');
  stage.classList.add('dealing');
  clearTimeout(showTimer);
  showTimer = setTimeout(() => stage.classList.remove('dealing'), count * APART_MS + 500);
}
