/*
 * Describes eight-ball to the shared pool screen as one object of settings and callbacks. The
 * rules stay in BiliardEngine: callbacks translate the view into its arguments and turn results
 * into notices, drawing and ball marks. The functions keep no state of their own, so each answer
 * depends on the view, balls and seat passed in. The player's group, worked out by groupOf, feeds
 * both the line of marks and the standing.
 */
import type { EightBallEvent, EightBallView } from '../../../logic/pool/biliard/match.ts';
import { kind } from '../../../logic/pool/biliard/table.ts';
import { BiliardEngine } from '../../../logic/pool/biliard.ts';
import type { PoolBall } from '../../../logic/pool/physics.ts';
import type { Skin } from '../../screens/match/pool/ball.ts';
import { ballMark } from '../../screens/match/pool/marks.ts';
import type { PoolGame } from '../../screens/match/pool/types.ts';
import { redraw } from '../../screens/match/redraw.ts';

const { geo } = BiliardEngine;

/**
 * Ordered by ball number starting at 1. The stripes reuse the first seven entries, so reordering
 * the list recolours two balls at a time.
 */
const COLOURS = [
  '#f2b200',
  '#1446b4',
  '#c9101c',
  '#5a1c9c',
  '#e86a0a',
  '#0d7a3a',
  '#7a1420',
  '#17121c',
];

/**
 * Ball 0 gets a colour but no number. For the others the index wraps after eight: ball 3 and ball
 * 11 both give index 2, and only 11 is striped.
 */
const skin = (n: number): Skin =>
  n === 0 ? { colour: '#fff3dc' } : { number: n, colour: COLOURS[(n - 1) % 8], striped: n > 8 };

/**
 * Returns the numbers of the player's balls (solids or stripes), or undefined before the groups are
 * assigned.
 */
function groupOf(view: EightBallView, seat: number): number[] | undefined {
  const group = view.groups[seat];
  // Filters by kind alone, so a pocketed ball in the view still counts as part of the group. The
  // sort works on the filtered copy and leaves the view's order untouched.
  const balls = view.balls.map(([n]) => n).filter(n => kind(n) === group);
  return group ? balls.sort((a, b) => a - b) : undefined;
}

/**
 * A ball that is missing from the list also counts as down, because no entry then contradicts the
 * test.
 */
const isDown = (balls: PoolBall[], n: number) => balls.every(ball => ball.n !== n || ball.in);

export const eightBall: PoolGame<EightBallView, EightBallEvent> = {
  engine: BiliardEngine,
  picture: { width: 1752, height: 897, cloth: '#1466b4' },
  skin,
  // Renames brk to break, the name under which the engine expects the flag.
  targets: (balls, { open, brk, groups }, seat) =>
    BiliardEngine.targets({ balls, open, break: brk, groups }, seat),

  mayPlace: (balls, { inHand }, { x, y }) =>
    BiliardEngine.validCue({ balls }, x, y, inHand === 'kitchen'),
  // Clamps each coordinate separately, keeping the ball's centre one radius inside the cushions.
  // With the kitchen restriction the right limit is the head line itself, so a drop beyond it
  // lands exactly on the line. Other balls are not considered here; mayPlace asks the engine for
  // the full check.
  nearestAllowed({ inHand }, { x, y }) {
    const { X0, X1, Y0, Y1, R, HEAD } = geo;
    const right = inHand === 'kitchen' ? HEAD : X1 - R;
    return {
      x: Math.min(right, Math.max(X0 + R, x)),
      y: Math.min(Y1 - R, Math.max(Y0 + R, y)),
    };
  },
  drawZone(pen, { inHand }) {
    if (inHand !== 'kitchen') return;
    pen.beginPath();
    pen.setLineDash([10, 10]);
    pen.lineWidth = 3;
    pen.strokeStyle = 'rgb(255 255 255 / .45)';
    pen.moveTo(geo.HEAD, geo.Y0);
    pen.lineTo(geo.HEAD, geo.Y1);
    pen.stroke();
    // The dash pattern stays on the canvas context after stroke, so without this reset later
    // outlines would be dashed too.
    pen.setLineDash([]);
  },
  spot: { x: geo.HEAD, y: geo.CY },
  spots: Array.from({ length: 60 }, (_, k) => ({
    x: geo.X0 + geo.R + 5 + 9 * k,
    y: geo.CY + ((k % 7) - 3) * 30,
  })),
  start: { x: geo.HEAD, y: geo.CY },
  // Undefined leaves the power unspecified for every shot but the break.
  openingPower: ({ brk }) => (brk ? 0.9 : undefined),

  openingNotice: name => (name === undefined ? 'Tu spargi!' : `Sparge ${name}`),
  // The order of the checks sets the priority: a foul hides everything else, and a newly assigned
  // group hides the message about shooting again. At most one notice results from a shot.
  shotNotice({ seat, foul, assigned, potted, keep }, { me, seats }) {
    const mine = seat === me;
    const name = seats[seat]?.name || 'Adversarul';
    if (foul) return [mine ? `Greșeală: ${foul}` : `Greșeală (${name}): ${foul}`, 3000];
    if (assigned === 'solid')
      return [mine ? 'Tu ai bilele PLINE (1–7)' : `${name} are bilele PLINE (1–7)`, 3000];
    if (assigned)
      return [mine ? 'Tu ai bilele CU DUNGĂ (9–15)' : `${name} are bilele CU DUNGĂ (9–15)`, 3000];
    // Potting alone isn't enough: without keep the turn passes on, and no notice is returned.
    if (!potted.length || !keep) return undefined;
    return [mine ? 'Bună! Mai lovești o dată' : `${name} mai lovește o dată`, 1800];
  },
  turn: name => `TURĂ: ${name ?? 'tu'}`,
  task({ brk, inHand }) {
    if (brk) return 'Spargerea: mută bila albă în stânga liniei, ochește și LOVEȘTE';
    if (inHand) return 'Bila albă în mână: trage-o unde vrei, apoi ochește';
    return 'Rândul tău: ochește (atinge masa sau trage tacul), apoi LOVEȘTE';
  },
  line(host, seat, view, balls) {
    // Pairs each number with its down flag, so the value given to redraw below changes as soon as
    // one ball of the group drops.
    const group = groupOf(view, seat)?.map(n => [n, isDown(balls, n)] as const);
    const open = view.brk ? 'spargere' : 'masă deschisă';
    redraw(host, group ?? open, () => {
      if (!group) return [open];
      const marks = group.map(([n, down]) => ballMark(skin(n), down));
      // The 8 joins the line only after the whole group is down, when it becomes the ball to play.
      return group.every(([, down]) => down) ? [...marks, ballMark(skin(8))] : marks;
    });
  },
  standing(seat, view, balls) {
    const group = groupOf(view, seat);
    if (!group) return {};
    // The mark is the group's lowest ball whether or not it is down, so it stays the same all
    // match. The count covers the balls still on the table and leaves out the 8.
    return { mark: Math.min(...group), count: group.filter(n => !isDown(balls, n)).length };
  },
};
