import { need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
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
  plannedPosition,
  RUNS_ON,
  wheelAt,
} from './ball.ts';
import { rules } from './rules.ts';
import { accelerating, type Spin, slowingDown } from './spin.ts';

// Shows the number that the table has drawn. The movements of rotor and ball are calculated in
// advance and handed to the browser as animations, which stay smooth while the page is busy.

/** How long an animation continues at constant speed; longer than bets stay open. */
const CONSTANT_MS = 600_000;
/**
 * Interval between keyframes while the speed changes: for simple rotations and for the hopping
 * ball.
 */
const [COARSE_MS, FINE_MS] = [100, 20];

const turned = (angle: number): string => `rotate(${angle}rad)`;
/**
 * Returns the CSS transform for the ball. The last rotation keeps the ball's reflection at the top.
 */
const transformOf = ({ angle, radius }: BallPosition): string =>
  `rotate(${angle}rad) translateY(${-radius}px) rotate(${-angle}rad)`;

/**
 * Animates an element along `way`, which gives its transform for a time. The movement began at
 * `since` and changes its speed for `changingMs` milliseconds; after that, the speed is constant.
 */
function animateAlong(
  element: HTMLElement,
  since: number,
  changingMs: number,
  way: (ms: number) => string,
  step = COARSE_MS,
): void {
  const times = Array.from({ length: Math.ceil(changingMs / step) }, (_, i) => i * step);
  const frames = [...times, changingMs, changingMs + CONSTANT_MS].map(ms => ({
    offset: ms / (changingMs + CONSTANT_MS),
    transform: way(ms),
  }));
  const motion = element.animate(frames, { duration: changingMs + CONSTANT_MS, fill: 'both' });
  motion.startTime = since;
  for (const old of element.getAnimations()) if (old !== motion) old.cancel();
}

export interface WheelEvents {
  /** Called when a ball has been thrown. */
  thrown?(): void;
  /**
   * Called when the ball lies in the pocket of the number `n`. `position` is missing if the player
   * joined later.
   */
  landed(n: number, position?: BallPosition): void;
}

export type Wheel = ReturnType<typeof rouletteWheel>;

export function rouletteWheel({ thrown, landed }: WheelEvents, manner = RUNS_ON) {
  const { WHEEL: order } = rules;
  const rotor = need('rotor');
  const marble = need('ball');
  const disc = need('resBall');
  let spin: { way: Spin; since: number } = { way: slowingDown(0, 0.45), since: performance.now() };
  let betting = false;
  let ball: { start: number; angle: number; plan?: Plan } | undefined;
  let rest: number | undefined;
  let landing: ReturnType<typeof setTimeout> | undefined;

  const turn = (now: number) => {
    const seconds = (now - spin.since) / 1000;
    return { angle: spin.way.angle(seconds), speed: spin.way.speed(seconds) };
  };

  /** Animates the rotor, and a ball resting in it, from their present position on. */
  function drive(now: number, { angle, speed } = turn(now)): void {
    const flying = ball !== undefined && rest === undefined;
    const way = (betting || flying ? accelerating : slowingDown)(angle % (2 * Math.PI), speed);
    spin = { way, since: now };
    const changingMs = way.steady * 1000;
    animateAlong(rotor, now, changingMs, ms => turned(way.angle(ms / 1000)));
    if (rest === undefined) return;
    const index = rest;
    animateAlong(marble, now, changingMs, ms =>
      transformOf(inPocket(way.angle(ms / 1000), index, order.length)),
    );
  }

  function settle(index: number, now: number, { angle, speed }: { angle: number; speed: number }) {
    rest = index;
    marble.hidden = false;
    drive(now, { angle, speed: manner.halts ? 0 : speed });
  }

  /** Throws the ball. `ran`: milliseconds since it was thrown; 0 for a new ball. */
  function start(ran = 0): void {
    clearTimeout(landing);
    const now = performance.now();
    const angle = Math.random() * 2 * Math.PI;
    ball = { start: now - ran, angle };
    rest = undefined;
    marble.hidden = false;
    animateAlong(marble, ball.start, BRAKING_MS, ms =>
      transformOf(onTrack(angle + freeRun(ms).angle)),
    );
    drive(now);
    if (ran >= 400) return;
    playSound('games/roulette/assets/snd/roll.mp3');
    thrown?.();
  }

  drive(performance.now());

  return {
    start,
    /** Accelerates the wheel while bets are open; otherwise lets it run down. */
    setBetsOpen(on: boolean): void {
      if (betting === on) return;
      betting = on;
      if (!ball?.plan || rest !== undefined) drive(performance.now());
    },
    /** Directs the running ball to the pocket of the winning number. */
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
      animateAlong(rotor, now, left, ms => turned(wheelAt(plan, at + ms)));
      animateAlong(marble, now, left, ms => transformOf(plannedPosition(plan, at + ms)), FINE_MS);
      for (const [i, hop] of plan.hops.entries()) click(0.25 * 0.8 ** i, hop.start - at);
      click(0.08, plan.settlesAt - at);
      clearTimeout(landing);
      landing = setTimeout(() => {
        const angle = wheelAt(plan, plan.landsAt);
        settle(index, now + left, { angle, speed: plan.wheel.speed });
        landed(n, inPocket(angle, index, order.length));
      }, left);
    },
    /** Puts the ball into its pocket at once, for a player who joins when it has already landed. */
    placeBall(n: number): void {
      clearTimeout(landing);
      ball = undefined;
      const now = performance.now();
      settle(order.indexOf(n), now, turn(now));
      landed(n);
    },
    started: (): boolean => ball !== undefined,
    /** Returns whether the ball is heading for its number or already lies there. */
    aimed: (): boolean => rest !== undefined || ball?.plan !== undefined,
    landed: (): boolean => rest !== undefined,
    showResult(n: number): void {
      const colour = rules.color(n);
      disc.dataset.colour = colour;
      setText(need('resNum'), rules.label(n));
      const parity = colour === 'green' ? '' : n % 2 ? ' · IMPAR' : ' · PAR';
      setText(need('resTxt'), COLOUR_NAMES[colour] + parity);
      disc.hidden = false;
      restartAnimation(disc, 'pop');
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
