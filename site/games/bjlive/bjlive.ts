import { need } from '../../base/dom.ts';
import { wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { playClip } from '../../screens/cards/clip.ts';
import type { View } from '../../screens/casino/blackjack/net.ts';
import { holdCredit } from '../../screens/tables/credit.ts';

// In front of a filmed dealer the viewer always sits in the middle, and cards appear when her hand
// puts them down. She never costs the viewer the time to decide.

/** Of the clip, in its own seconds: the card lies on the table; the hands rest as in the picture. */
const LAID = 4.6;
const OVER = 6.6;
/** Her pace, and the one she falls into when more is waiting. */
const [CALM, BRISK] = [2.1, 4.2];
const FADE_MS = 260;
/** The results stay on the table so long. */
const RESULTS_MS = 3500;
/** With so many views waiting, cards come without her. */
const CROWD = 3;
/** From the moment the viewer is asked for a decision, all that came before it lies there after that. */
const PATIENCE_MS = 2600;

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

/** Views in the order in which they came; the first is being worked off. */
const queue: Waiting[] = [];

/** The clock runs for the viewer: with a hand to play, or with others already betting. */
const asks = ({ phase, opts, you, seats, timeLeft }: View): boolean =>
  opts !== null || (phase === 'betting' && timeLeft > 0 && seats[you]?.bet === 0);

/** How long the viewer can still be kept waiting. */
function patience(): number {
  // What nobody sees would pile up, and be played off on return.
  if (document.hidden) return 0;
  const asked = queue.find(({ view }) => asks(view));
  return asked ? asked.came + PATIENCE_MS - performance.now() : Number.POSITIVE_INFINITY;
}

/** Waits for something, unless the viewer runs out of patience. */
async function hold(thing: Promise<unknown>): Promise<void> {
  let over = false;
  const done = thing.then(() => {
    over = true;
  });
  while (!over && patience() > 0) await Promise.race([done, wait(50)]);
}

const film = () => document.querySelector<HTMLVideoElement>('#dVid');
let lastClip = Promise.resolve();

/** Whether she has the time to lay the next card herself. */
const mayDeal = (): boolean =>
  queue.length <= CROWD &&
  !queue.slice(1).some(({ view }) => asks(view)) &&
  patience() * BRISK >= LAID * 1000;

/** She deals a card; resolves when it lies on the table. */
async function dealCard(): Promise<void> {
  // A clip is never cut off by the next.
  if (mayDeal()) await hold(lastClip);
  if (!mayDeal()) return;
  const needed = queue.length > 1 ? BRISK : (LAID * 1000) / patience();
  const laid = new Promise<void>(run => {
    const clip = playClip(film(), {
      until: OVER,
      rate: Math.max(CALM, needed),
      at: { second: LAID, run },
      fadeMs: FADE_MS,
      show: on => need('ground').classList.toggle('playing', on),
    });
    lastClip = clip.then(() => wait(FADE_MS));
  });
  await hold(laid);
}

let working = false;
/** The last view that went through the queue. */
let ours: View | undefined;

async function workOff(apply: (view: View) => void, current: () => View | undefined) {
  working = true;
  while (queue.length > 0) {
    const { view, came, before } = queue[0];
    // Taking a seat or opening a table has shown something newer meanwhile.
    const old = () => current() !== ours && current() !== before;
    if (!old() && bringsCard(view, current())) await dealCard();
    queue.shift();
    if (old()) continue;
    const timeLeft = Math.max(0, view.timeLeft - (performance.now() - came));
    try {
      apply({ ...view, timeLeft });
    } catch (error) {
      // The next view shows the table as it is.
      console.error(error);
    }
    ours = current();
    keepSecret();
    if (view.ev.some(({ t }) => t === 'results')) await hold(wait(RESULTS_MS));
  }
  working = false;
}

/** The credit must not tell who won before the dealer's last card does. */
const keepSecret = (): void =>
  holdCredit([ours, ...queue.map(({ view }) => view)].some(view => view?.phase === 'dealer'));

scope.BJ_STATE_FILTER = (view, apply, current) => {
  const last = queue.at(-1)?.view;
  queue.push({ view, came: performance.now(), before: current() });
  keepSecret();
  const clip = film();
  if (last && clip && bringsCard(view, last)) clip.playbackRate = BRISK;
  if (!working) void workOff(apply, current);
};
