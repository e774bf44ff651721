import { need } from '../../base/dom.ts';
import { replay } from '../../base/motion.ts';
import { playSound, tone } from '../../base/sound.ts';
import { setText } from '../../base/text.ts';
import {
  freeRun,
  inPocket,
  onTrack,
  type Place,
  type Plan,
  planFlight,
  plannedPlace,
  wheelAt,
} from './flight.ts';
import { rules } from './rules.ts';

// The wheel shows what the table has decided. Bowl, rotor and ball are pictures that only turn and
// move, which every device does smoothly.

const TOP_SPEED = 2.2;
const GAIN = 1.6;

export interface WheelEvents {
  /** Whether the wheel gathers speed: bets are open. */
  betting(): boolean;
  /** The ball lies in the pocket of the number. */
  landed(n: number): void;
}

export type Wheel = ReturnType<typeof rouletteWheel>;

export function rouletteWheel({ betting, landed }: WheelEvents) {
  const { WHEEL: order } = rules;
  const rotor = need('rotor');
  const marble = need('ball');
  const disc = need('resBall');
  let angle = 0;
  let speed = 0.45;
  let ball: { start: number; angle: number; plan?: Plan; hop: number } | undefined;
  let rest: number | undefined;
  let before = performance.now();

  function frame(time: number): void {
    const seconds = Math.min(0.05, (time - before) / 1000);
    before = time;
    const ms = ball ? time - ball.start : 0;
    const plan = ball?.plan;
    if (plan && rest === undefined) {
      // Following the plan itself keeps wheel and ball together when frames are late.
      speed = plan.wheel.speed;
      angle = wheelAt(plan, ms);
    } else {
      const driven = (ball && rest === undefined) || betting();
      speed = driven
        ? Math.min(TOP_SPEED, speed + GAIN * seconds)
        : Math.max(0, speed - (0.1 + 0.5 * speed) * seconds);
      angle += speed * seconds;
    }
    rotor.style.transform = `rotate(${angle}rad)`;
    const place = whereIsBall(ms);
    marble.hidden = !place;
    if (place) {
      const x = place.radius * Math.sin(place.angle);
      const y = -place.radius * Math.cos(place.angle);
      marble.style.transform = `translate(${x}px, ${y}px)`;
    }
    requestAnimationFrame(frame);
  }

  function whereIsBall(ms: number): Place | undefined {
    if (rest !== undefined) return inPocket(angle, rest, order.length);
    if (!ball) return undefined;
    if (!ball.plan) return onTrack(ball.angle + freeRun(ms).angle);
    const place = plannedPlace(ball.plan, ms);
    if (place.hop !== ball.hop) {
      const { hops } = ball.plan;
      if (place.hop >= 0) click(place.hop < hops.length ? 0.25 * 0.8 ** place.hop : 0.08);
      ball.hop = place.hop;
    }
    if (place.landed) settle(ball.plan.index);
    return place;
  }

  function settle(index: number): void {
    rest = index;
    landed(order[index]);
  }

  function showResult(n: number): void {
    const colour = rules.color(n);
    disc.dataset.colour = colour;
    setText(need('resNum'), rules.label(n));
    const parity = colour === 'green' ? '' : n % 2 ? ' · IMPAR' : ' · PAR';
    setText(need('resTxt'), COLOUR_NAMES[colour] + parity);
    disc.hidden = false;
    replay(disc, 'pop');
  }

  requestAnimationFrame(frame);

  return {
    /** Lets the ball run, as if it had already done so for a while. */
    start(ran = 0): void {
      rest = undefined;
      ball = { start: performance.now() - ran, angle: Math.random() * 2 * Math.PI, hop: -1 };
      if (ran < 400) playSound('games/roulette/assets/snd/roll.mp3');
    },
    /** The number is known: from here on the ball makes for it. */
    aim(n: number): void {
      const index = order.indexOf(n);
      if (ball?.plan?.index === index) return;
      if (!ball || rest !== undefined) this.start();
      const flying = ball!;
      const at = performance.now() - flying.start;
      const run = freeRun(at);
      flying.plan = planFlight({
        index,
        pockets: order.length,
        at,
        ball: { angle: flying.angle + run.angle, speed: run.speed },
        wheel: { angle, speed },
        rnd: Math.random,
      });
    },
    /** Lays the ball into the pocket: the player came when it had already landed. */
    lay(n: number): void {
      ball = undefined;
      settle(order.indexOf(n));
    },
    started: (): boolean => ball !== undefined,
    /** The ball makes for its number, or lies there. */
    aimed: (): boolean => rest !== undefined || ball?.plan !== undefined,
    landed: (): boolean => rest !== undefined,
    showResult,
    hideResult(): void {
      disc.hidden = true;
    },
  };
}

export const COLOUR_NAMES = { red: 'ROȘU', black: 'NEGRU', green: 'VERDE' };

const click = (volume: number): void =>
  tone({ hz: 1800 + Math.random() * 600, toHz: 500, ms: 70, volume, shape: 'triangle' });
