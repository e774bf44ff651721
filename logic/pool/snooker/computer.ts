import type { Rnd } from '../../base/chance.ts';
import { chooseShot, plans, type Strategy, withCue } from '../computer.ts';
import type { PoolBall, ShotOutcome } from '../physics.ts';
import type { Point, ShotAction } from '../shot.ts';
import type { SnookerGame } from './match.ts';
import { geo, isRed, simulate, VAL, validCue } from './table.ts';
import { targets } from './targets.ts';

const { BAULK, CY, DR, R } = geo;
const HABITS: Strategy = {
  minCut: 0.3,
  worth: n => VAL(n) * 25,
  safePower: 0.32,
  idlePower: 0.35,
  usesCushions: true,
};
const EXPERT = { plans: 10, powers: [0.3, 0.48, 0.68], err: 0.008 };
const CASUAL = { plans: 4, powers: [0.45], err: 0.022 };

/** Positions in the D that the computer tries for the cue ball. */
const POSITIONS = Array.from({ length: 9 }, (_, k): Point => {
  const a = -1.4 + 0.35 * k;
  const x = BAULK - DR * 0.6 * (k % 2 ? 0.6 : 1) * (a * a < 1 ? 1 : 0.7);
  return { x, y: CY + (DR * 0.8 * a) / 1.4 };
});

/** Returns any free position in the D, for when all `POSITIONS` are occupied. */
function searchD(g: SnookerGame): Point | undefined {
  for (let x = BAULK; x > BAULK - DR; x -= R / 2) {
    for (let y = CY - DR; y < CY + DR; y += R / 2) if (validCue(g, x, y, true)) return { x, y };
  }
  return undefined;
}

/** Returns the position in the D from which the easiest ball can be potted. */
function placeCue(g: SnookerGame, legal: number[]): Point | undefined {
  let best: Point | undefined;
  let most = Number.NEGATIVE_INFINITY;
  for (const [k, position] of POSITIONS.entries()) {
    if (!validCue(g, position.x, position.y, true)) continue;
    const [plan] = plans(geo, withCue(g.balls, position), legal, HABITS);
    const value = plan ? plan.cut * 600 - plan.dist * 0.3 : -1_000_000 + k;
    if (value <= most) continue;
    best = position;
    most = value;
  }
  return best ?? searchD(g);
}

/**
 * Position of the cue ball for the computer's first shot. From there, no colour blocks the way to
 * the corner of the reds.
 */
const OPENING = POSITIONS[2];

/** Returns the first shot of a frame, which only brushes the corner of the reds. */
function opening(balls: PoolBall[], rnd: Rnd): ShotAction {
  const { x, y } = OPENING;
  const reds = balls.filter(({ n }) => isRed(n));
  const [corner] = reds.sort((a, b) => b.x - a.x || a.y - b.y);
  const dy = corner.y - 0.85 * 2 * R - y + (rnd() - 0.5) * 2;
  return { type: 'shot', dx: corner.x - x, dy, power: 0.42 + 0.06 * rnd(), cx: x, cy: y };
}

export function botShot(g: SnookerGame, rnd: Rnd = Math.random, level = 2): ShotAction {
  if (!g.shots) return opening(g.balls, rnd);
  const legal = targets(g);
  const position = g.inHand ? placeCue(g, legal) : undefined;
  const balls = withCue(g.balls, position ?? g.balls[0]);

  function score({ ev }: ShotOutcome): number {
    let value = ev.potted.includes(0) ? -400 : 0;
    if (!legal.includes(ev.first)) value -= 400;
    for (const n of ev.potted) {
      if (n === 0) continue;
      if (g.phase === 'red') value += isRed(n) ? 120 : -300;
      else if (g.phase === 'color') value += n === ev.first ? 100 + 25 * VAL(n) : -300;
      else value += n === legal[0] ? 160 : -300;
    }
    return value;
  }

  const skill = level >= 2 ? EXPERT : CASUAL;
  const shot = chooseShot(geo, simulate, balls, legal, score, skill, HABITS, rnd);
  return position ? { ...shot, cx: position.x, cy: position.y } : shot;
}
