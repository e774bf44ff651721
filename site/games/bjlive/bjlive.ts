import { need } from '../../base/dom.ts';
import { wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { playClip } from '../../screens/cards/clip.ts';
import type { View } from '../../screens/casino/blackjack/net.ts';
import { holdCredit } from '../../screens/tables/credit.ts';

// Synchronises the table with a video of the dealer: each card appears when her hand puts it down.
// Players always see their own seat in the middle. Waiting for the video takes only a little of the
// player's time to decide.

/**
 * Seconds from the start of the clip until the card lies on the table, and until the hands rest
 * again.
 */
const CARD_DOWN_SEC = 4.6;
const CLIP_END_SEC = 6.6;
/** Playback rates of the clip: normal, and faster when more updates are waiting. */
const [NORMAL_RATE, FAST_RATE] = [2.1, 4.2];
const FADE_MS = 260;
/** How long the results stay on the table. */
const RESULTS_MS = 3500;
/** If more updates than this are waiting, cards appear without the video. */
const MAX_WAITING = 3;
/** When the player has to decide, all earlier updates are shown within this time. */
const MAX_DELAY_MS = 2600;

interface Waiting {
  view: View;
  arrivedAt: number;
  /** The view that was on screen when this one arrived. */
  before: View | undefined;
}

scope.BJ_SPOT = (seat, { you, seats }, layout) =>
  you >= 0 && seats.length === 5 ? layout((seat - you + 2 + 5) % 5) : layout(seat);

/** Counts the cards on the table, and the dealer's cards that are face down. */
function cardsOf(view: View | undefined): [count: number, hidden: number] {
  if (!view) return [0, 0];
  const { cards } = view.dealer;
  const hands = view.seats.flatMap(seat => seat?.hands ?? []);
  const count = hands.reduce((sum, hand) => sum + hand.cards.length, cards.length);
  return [count, cards.filter(card => !card).length];
}

function hasNewCard(view: View, shown: View | undefined): boolean {
  if (shown?.id !== view.id || view.phase === 'betting') return false;
  const [[lay, hid], [lies, hides]] = [cardsOf(shown), cardsOf(view)];
  // When a card is turned over, only the number of hidden cards decreases. When the table is
  // cleared, the total decreases as well.
  return lies > lay || (lies === lay && hides < hid);
}

/** Views in the order of their arrival; the first one is being processed. */
const queue: Waiting[] = [];

/** Whether the player's time to act or to bet is running. */
const hasCountdown = ({ phase, opts, you, seats, timeLeft }: View): boolean =>
  opts !== null || (phase === 'betting' && timeLeft > 0 && seats[you]?.bet === 0);

/** Returns for how many milliseconds updates may still be held back. */
function delayLeft(): number {
  // In a background tab, updates would pile up and be replayed when the player returns.
  if (document.hidden) return 0;
  const asked = queue.find(({ view }) => hasCountdown(view));
  return asked ? asked.arrivedAt + MAX_DELAY_MS - performance.now() : Number.POSITIVE_INFINITY;
}

/** Waits for the promise, but no longer than updates may be held back. */
async function waitWithin(promise: Promise<unknown>): Promise<void> {
  let over = false;
  const done = promise.then(() => {
    over = true;
  });
  while (!over && delayLeft() > 0) await Promise.race([done, wait(50)]);
}

const clipElement = () => document.querySelector<HTMLVideoElement>('#dVid');
let lastClip = Promise.resolve();

/** Whether there is time to show the clip for the next card. */
const hasTimeForClip = (): boolean =>
  queue.length <= MAX_WAITING &&
  !queue.slice(1).some(({ view }) => hasCountdown(view)) &&
  delayLeft() * FAST_RATE >= CARD_DOWN_SEC * 1000;

/**
 * Plays the clip of the dealer dealing a card, if there is time. Resolves when the card lies on the
 * table.
 */
async function dealCard(): Promise<void> {
  // Lets the previous clip end instead of cutting it off.
  if (hasTimeForClip()) await waitWithin(lastClip);
  if (!hasTimeForClip()) return;
  const needed = queue.length > 1 ? FAST_RATE : (CARD_DOWN_SEC * 1000) / delayLeft();
  const cardDown = new Promise<void>(run => {
    const clip = playClip(clipElement(), {
      until: CLIP_END_SEC,
      rate: Math.max(NORMAL_RATE, needed),
      at: { second: CARD_DOWN_SEC, run },
      fadeMs: FADE_MS,
      show: on => need('ground').classList.toggle('playing', on),
    });
    lastClip = clip.then(() => wait(FADE_MS));
  });
  await waitWithin(cardDown);
}

let processing = false;
/** The last view that the queue has put on screen. */
let lastShown: View | undefined;

async function processQueue(apply: (view: View) => void, current: () => View | undefined) {
  processing = true;
  while (queue.length > 0) {
    const { view, arrivedAt, before } = queue[0];
    // Taking a seat or opening a table shows a newer view directly, without the queue.
    const isOutdated = () => current() !== lastShown && current() !== before;
    if (!isOutdated() && hasNewCard(view, current())) await dealCard();
    queue.shift();
    if (isOutdated()) continue;
    const timeLeft = Math.max(0, view.timeLeft - (performance.now() - arrivedAt));
    try {
      apply({ ...view, timeLeft });
    } catch (error) {
      // One view that fails to draw must not stop the queue; the next one redraws the table.
      console.error(error);
    }
    lastShown = current();
    holdBackCredit();
    if (view.ev.some(({ t }) => t === 'results')) await waitWithin(wait(RESULTS_MS));
  }
  processing = false;
}

/**
 * Holds back the new credit until the dealer's last card is shown, because it would reveal the
 * result.
 */
const holdBackCredit = (): void =>
  holdCredit([lastShown, ...queue.map(({ view }) => view)].some(view => view?.phase === 'dealer'));

scope.BJ_STATE_FILTER = (view, apply, current) => {
  const last = queue.at(-1)?.view;
  queue.push({ view, arrivedAt: performance.now(), before: current() });
  holdBackCredit();
  const clip = clipElement();
  if (last && clip && hasNewCard(view, last)) clip.playbackRate = FAST_RATE;
  if (!processing) void processQueue(apply, current);
};
