import { need } from '../../base/dom.ts';
import { wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { playClip } from '../../screens/cards/clip.ts';
import type { View } from '../../screens/casino/blackjack/net.ts';

// In front of a filmed dealer the viewer always sits in the middle, and cards appear when her hand
// puts them down.

/** Of the clip, in its own seconds: the card lies on the table; the hands rest as in the picture. */
const LAID = 4.6;
const OVER = 6.6;
const RATE = 2.1;
const FADE_MS = 260;
/** The results stay on the table so long. */
const RESULTS_MS = 3500;
/** With so many views waiting, cards come without her. */
const CROWD = 3;

interface Waiting {
  view: View;
  came: number;
  /** What was shown when it came. */
  before: View | undefined;
}

scope.BJ_SPOT = (seat, { you, seats }, layout) =>
  you >= 0 && seats.length === 5 ? layout((seat - you + 2 + 5) % 5) : layout(seat);

/** How many cards lie on the table, and how many of them face down. */
function cardsOf(view: View | undefined): [count: number, hidden: number] {
  if (!view) return [0, 0];
  const { cards } = view.dealer;
  const hands = view.seats.flatMap(seat => seat?.hands ?? []);
  const count = hands.reduce((sum, hand) => sum + hand.cards.length, cards.length);
  return [count, cards.filter(card => !card).length];
}

function bringsCard(view: View, shown: View | undefined): boolean {
  if (shown?.id !== view.id || view.phase === 'betting') return false;
  const [[lay, hid], [lies, hides]] = [cardsOf(shown), cardsOf(view)];
  // An emptied table has fewer hidden cards, too.
  return lies > lay || (lies === lay && hides < hid);
}

let lastClip = Promise.resolve();

/** She deals a card; resolves when it lies on the table. */
async function dealCard(): Promise<void> {
  // A clip is never cut off by the next.
  await lastClip;
  return new Promise(laid => {
    const clip = playClip(document.querySelector<HTMLVideoElement>('#dVid'), {
      ...{ until: OVER, rate: RATE, at: { second: LAID, run: laid }, fadeMs: FADE_MS },
      show: on => need('ground').classList.toggle('playing', on),
    });
    lastClip = clip.then(() => wait(FADE_MS));
  });
}

const queue: Waiting[] = [];
let working = false;
/** The last view that went through the queue. */
let ours: View | undefined;

async function workOff(apply: (view: View) => void, current: () => View | undefined) {
  working = true;
  for (let next = queue.shift(); next; next = queue.shift()) {
    const { view, came, before } = next;
    // Taking a seat or opening a table has shown something newer meanwhile.
    const old = () => current() !== ours && current() !== before;
    if (old()) continue;
    if (bringsCard(view, current()) && queue.length < CROWD) await dealCard();
    if (old()) continue;
    const timeLeft = Math.max(0, view.timeLeft - (performance.now() - came));
    try {
      apply({ ...view, timeLeft });
    } catch (error) {
      // The next view shows the table as it is.
      console.error(error);
    }
    ours = current();
    if (view.ev.some(({ t }) => t === 'results')) await wait(RESULTS_MS);
  }
  working = false;
}

scope.BJ_STATE_FILTER = (view, apply, current) => {
  queue.push({ view, came: performance.now(), before: current() });
  if (!working) void workOff(apply, current);
};
