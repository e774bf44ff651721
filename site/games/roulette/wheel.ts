import { need } from '../../base/dom.ts';
import { replay } from '../../base/motion.ts';
import { playSound, tone } from '../../base/sound.ts';
import { setText } from '../../base/text.ts';
import {
  type BallPosition,
  BRAKING_MS,
  freeRun,
  inPocket,
  onTrack,
  type Plan,
  planFlight,
  plannedPlace,
  RUNS_ON,
  wheelAt,
} from './ball.ts';
import { rules } from './rules.ts';
import { driven, runningOut, type Spin } from './spin.ts';

// The wheel shows what the table has decided. Rotor and ball are pictures whose way is worked out
// beforehand and handed to the device: it moves them smoothly while the page does other things.

/** Longer than bets stay open: an even turn goes on until something happens. */
const ON_MS = 600_000;
/** Between the points of a way that bends. */
const [COARSE_MS, FINE_MS] = [100, 20];

const turned = (angle: number): string => `rotate(${angle}rad)`;
/** Turned back on its spot, or the light on the ball would go round with it. */
const placed = ({ angle, radius }: BallPosition): string =>
  `rotate(${angle}rad) translateY(${-radius}px) rotate(${-angle}rad)`;

/**
 * Moves a thing along its way, which began at a moment of the page's clock and bends for `even` ms;
 * then it goes on evenly.
 */
function run(
  thing: HTMLElement,
  since: number,
  even: number,
  way: (ms: number) => string,
  step = COARSE_MS,
): void {
  const times = Array.from({ length: Math.ceil(even / step) }, (_, i) => i * step);
  const frames = [...times, even, even + ON_MS].map(ms => ({
    offset: ms / (even + ON_MS),
    transform: way(ms),
  }));
  const motion = thing.animate(frames, { duration: even + ON_MS, fill: 'both' });
  motion.startTime = since;
  for (const old of thing.getAnimations()) if (old !== motion) old.cancel();
}

export interface WheelEvents {
  /** A ball has just been thrown. */
  thrown?(): void;
  /** The ball lies in the number's pocket; `place` is where it fell, unless the player came later. */
  landed(n: number, place?: BallPosition): void;
}

export type Wheel = ReturnType<typeof rouletteWheel>;

export function rouletteWheel({ thrown, landed }: WheelEvents, manner = RUNS_ON) {
  const { WHEEL: order } = rules;
  const rotor = need('rotor');
  const marble = need('ball');
  const disc = need('resBall');
  let spin: { way: Spin; since: number } = { way: runningOut(0, 0.45), since: performance.now() };
  let betting = false;
  let ball: { start: number; angle: number; plan?: Plan } | undefined;
  let rest: number | undefined;
  let landing: ReturnType<typeof setTimeout> | undefined;

  const turn = (now: number) => {
    const seconds = (now - spin.since) / 1000;
    return { angle: spin.way.angle(seconds), speed: spin.way.speed(seconds) };
  };

  /** Sets rotor and resting ball going from where they are. */
  function drive(now: number, { angle, speed } = turn(now)): void {
    const flying = ball !== undefined && rest === undefined;
    const way = (betting || flying ? driven : runningOut)(angle % (2 * Math.PI), speed);
    spin = { way, since: now };
    const even = way.steady * 1000;
    run(rotor, now, even, ms => turned(way.angle(ms / 1000)));
    if (rest === undefined) return;
    const index = rest;
    run(marble, now, even, ms => placed(inPocket(way.angle(ms / 1000), index, order.length)));
  }

  function settle(index: number, now: number, { angle, speed }: { angle: number; speed: number }) {
    rest = index;
    marble.hidden = false;
    drive(now, { angle, speed: manner.halts ? 0 : speed });
  }

  /** Lets the ball run, as if it had already done so for a while. */
  function start(ran = 0): void {
    clearTimeout(landing);
    const now = performance.now();
    const angle = Math.random() * 2 * Math.PI;
    ball = { start: now - ran, angle };
    rest = undefined;
    marble.hidden = false;
    run(marble, ball.start, BRAKING_MS, ms => placed(onTrack(angle + freeRun(ms).angle)));
    drive(now);
    if (ran >= 400) return;
    playSound('games/roulette/assets/snd/roll.mp3');
    thrown?.();
  }

  drive(performance.now());

  return {
    start,
    /** The wheel gathers speed while bets are open. */
    gather(on: boolean): void {
      if (betting === on) return;
      betting = on;
      if (!ball?.plan || rest !== undefined) drive(performance.now());
    },
    /** The number is known: from here on the ball makes for it. */
    aim(n: number): void {
      const index = order.indexOf(n);
      if (ball?.plan?.index === index) return;
      if (!ball || rest !== undefined) start();
      const flying = ball!;
      const now = performance.now();
      const at = now - flying.start;
      const { angle, speed } = freeRun(at);
      const plan = planFlight({
        index,
        pockets: order.length,
        at,
        ball: { angle: flying.angle + angle, speed },
        wheel: turn(now),
        manner,
        rnd: Math.random,
      });
      flying.plan = plan;
      const left = plan.landsAt - at;
      run(rotor, now, left, ms => turned(wheelAt(plan, at + ms)));
      run(marble, now, left, ms => placed(plannedPlace(plan, at + ms)), FINE_MS);
      for (const [i, hop] of plan.hops.entries()) click(0.25 * 0.8 ** i, hop.start - at);
      click(0.08, plan.settlesAt - at);
      clearTimeout(landing);
      landing = setTimeout(() => {
        const angle = wheelAt(plan, plan.landsAt);
        settle(index, now + left, { angle, speed: plan.wheel.speed });
        landed(n, inPocket(angle, index, order.length));
      }, left);
    },
    /** Lays the ball into the pocket: the player came when it had already landed. */
    lay(n: number): void {
      clearTimeout(landing);
      ball = undefined;
      const now = performance.now();
      settle(order.indexOf(n), now, turn(now));
      landed(n);
    },
    started: (): boolean => ball !== undefined,
    /** The ball makes for its number, or lies there. */
    aimed: (): boolean => rest !== undefined || ball?.plan !== undefined,
    landed: (): boolean => rest !== undefined,
    showResult(n: number): void {
      const colour = rules.color(n);
      disc.dataset.colour = colour;
      setText(need('resNum'), rules.label(n));
      const parity = colour === 'green' ? '' : n % 2 ? ' · IMPAR' : ' · PAR';
      setText(need('resTxt'), COLOUR_NAMES[colour] + parity);
      disc.hidden = false;
      replay(disc, 'pop');
    },
    hideResult(): void {
      disc.hidden = true;
    },
  };
}

export const COLOUR_NAMES = { red: 'ROȘU', black: 'NEGRU', green: 'VERDE' };

const click = (volume: number, after: number): void =>
  tone({
    hz: 1800 + Math.random() * 600,
    toHz: 500,
    ms: 70,
    volume,
    shape: 'triangle',
    after: Math.max(0, after),
  });
