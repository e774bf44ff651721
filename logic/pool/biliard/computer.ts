/*
 * Chooses the shots of computer players in eight-ball. `botShot` plays the break by a fixed
 * recipe. Otherwise it places the cue ball if it is in hand, then passes `chooseShot` the legal
 * targets, the simulation and a function that scores outcomes.
 */
import type { Rnd } from '../../base/chance.ts';
import { ballsOnTable, chooseShot, clearPath, type Strategy, withCue } from '../computer.ts';
import type { ShotOutcome } from '../physics.ts';
import { type Point, type ShotAction, squaredDistance } from '../shot.ts';
import type { EightBallGame } from './match.ts';
import { geo, kind, simulate, validCue } from './table.ts';
import { isCleared, targets } from './targets.ts';

const HABITS: Strategy = {
  minCut: 0.25,
  worth: () => 0,
  safePower: 0.45,
  idlePower: 0.4,
  usesCushions: false,
};
const EXPERT = { plans: 10, powers: [0.32, 0.5, 0.72], err: 0.011 };
const CASUAL = { plans: 4, powers: [0.45], err: 0.025 };

/**
 * Puts the cue ball on the head line, up to 60 above or below the centre, and aims at the apex
 * with an error of up to 1.5 in `dy`. A first `rnd()` of 0.75 gives `CY + 30`.
 */
function breakShot({ balls }: EightBallGame, rnd: Rnd): ShotAction {
  const { HEAD, CY } = geo;
  const apex = balls[1];
  const cy = CY + (rnd() - 0.5) * 120;
  const dy = apex.y - cy + (rnd() - 0.5) * 3;
  return { type: 'shot', dx: apex.x - HEAD, dy, power: 0.92 + rnd() * 0.08, cx: HEAD, cy };
}

/**
 * Returns a position for the cue ball in hand: straight behind a ball that can be potted, else any
 * free one.
 */
function placeCue(g: EightBallGame, legal: number[], rnd: Rnd): Point | undefined {
  const { X0, X1, Y0, Y1, R, POCKETS } = geo;
  let best: Point | undefined;
  let most = Number.NEGATIVE_INFINITY;
  for (const ball of ballsOnTable(g.balls, legal)) {
    for (const [x, y] of POCKETS) {
      const way = Math.sqrt(squaredDistance(ball, { x, y }));
      if (way < 1 || !clearPath(g.balls, ball, { x, y }, [ball.n], R)) continue;
      for (const back of [140, 220, 320]) {
        // Extends the line from pocket to ball beyond the ball, leaving a gap of `back` between
        // the two balls. If R were 20, a ball 300 from the pocket and a `back` of 140 would give
        // 180 / 300 = 0.6 of that way.
        const off = (2 * R + back) / way;
        const position = { x: ball.x - (x - ball.x) * off, y: ball.y - (y - ball.y) * off };
        // Distance to the pocket weighs twice as much as the gap: 300 and 140 give −148, better
        // than 250 and 320 with −164.
        const value = -way * 0.4 - back * 0.2;
        if (value <= most || !validCue(g, position.x, position.y, false)) continue;
        if (!clearPath(g.balls, position, ball, [0, ball.n], R)) continue;
        best = position;
        most = value;
      }
    }
  }
  // No straight pot was found, so try random spots. If all 40 fail, the result is undefined and
  // the cue ball is played from where it is.
  for (let tries = 0; !best && tries < 40; tries++) {
    const x = X0 + R + rnd() * (X1 - X0 - 2 * R);
    const y = Y0 + R + rnd() * (Y1 - Y0 - 2 * R);
    if (validCue(g, x, y, false)) best = { x, y };
  }
  return best;
}

export function botShot(
  g: EightBallGame,
  seat: number,
  rnd: Rnd = Math.random,
  level = 2,
): ShotAction {
  if (g.break) return breakShot(g, rnd);
  const legal = targets(g, seat);
  // Determined before the shot, so potting the 8 together with the last own ball scores as a loss.
  const finishing = isCleared(g, seat);

  function score({ ev }: ShotOutcome): number {
    const fell = ev.potted.includes(0);
    const objects = ev.potted.filter(n => n !== 0);
    let value = fell ? -300 : 0;
    if (!legal.includes(ev.first)) value -= 250;
    for (const n of objects) {
      if (n === 8) value += finishing && !fell ? 2000 : -3000;
      else if (g.open) value += 120;
      else value += kind(n) === g.groups[seat] ? 150 : -60;
    }
    // Without a potted ball or a cushion contact afterwards, the shot costs another 200.
    return objects.length || ev.railAfter ? value : value - 200;
  }

  const position = g.inHand ? placeCue(g, legal, rnd) : undefined;
  const balls = withCue(g.balls, position ?? g.balls[0]);
  const skill = level >= 2 ? EXPERT : CASUAL;
  const shot = chooseShot(geo, simulate, balls, legal, score, skill, HABITS, rnd);
  // The shot was planned from this position, so it must be sent along.
  return position ? { ...shot, cx: position.x, cy: position.y } : shot;
}
