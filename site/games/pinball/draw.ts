import { LANE, PICTURE, R } from '../../../logic/pinball/field.ts';
import { mkBall } from '../../../logic/pinball/table.ts';
import { drawBall } from './ball.ts';
import { floatingTexts, POP_LIFE } from './big-message.ts';
import { drawFlipper } from './flipper.ts';
import { beginRedraw, pen } from './layer.ts';
import { drawLights } from './lights.ts';
import { table } from './state.ts';

// Draws the moving parts of the table (plunger, flippers, balls) and floating texts over its
// picture.

const waiting = mkBall(LANE.x, LANE.y);

/**
 * Distance from the lower edge of a ball waiting in the lane to the lower end of the plunger's
 * spring.
 */
const SPRING = 66;

function drawPlunger(pull: number, gauge: boolean): void {
  const foot = LANE.y + R;
  const top = foot + 2 + 42 * pull;
  const steelBar = pen.createLinearGradient(LANE.x - 20, 0, LANE.x + 20, 0);
  steelBar.addColorStop(0, '#5a6878');
  steelBar.addColorStop(0.35, '#f4fafd');
  steelBar.addColorStop(1, '#4a5666');
  pen.strokeStyle = '#aebfca';
  pen.lineWidth = 3;
  pen.beginPath();
  const turns = 6;
  const pitch = (foot + SPRING - top - 9) / turns;
  for (let i = 0; i <= turns; i++) pen.lineTo(LANE.x + (i % 2 ? 12 : -12), top + 9 + i * pitch);
  pen.stroke();
  pen.fillStyle = steelBar;
  pen.fillRect(LANE.x - 20, top, 40, 9);
  if (!gauge || pull === 0) return;
  const high = 160 * pull;
  pen.fillStyle = `hsl(${Math.round(50 - 45 * pull)} 100% 55%)`;
  pen.fillRect(920, foot - high, 6, high);
}

// ---------- Floating texts ----------

function drawFloatingTexts(): void {
  pen.textAlign = 'center';
  pen.lineJoin = 'round';
  pen.font = '800 36px "Barlow Condensed"';
  floatingTexts.forEach(({ text, life }, i) => {
    const y = PICTURE.top + 1040 - 120 * (POP_LIFE - life) + 34 * i;
    pen.globalAlpha = Math.min(1, life);
    pen.strokeStyle = '#1c0a1e';
    pen.lineWidth = 7;
    pen.strokeText(text, PICTURE.width / 2, y);
    pen.fillStyle = '#ffe27a';
    pen.fillText(text, PICTURE.width / 2, y);
  });
  pen.globalAlpha = 1;
}

/**
 * `clock`: animation time in seconds; `ahead`: the part of it that the physics has not simulated
 * yet.
 */
export function draw(clock: number, ahead: number): void {
  const { S, FL } = table;
  drawLights(clock);
  const { phase, pull = 0, balls_ = [waiting] } = S ?? {};
  if (!beginRedraw(pen, [phase, pull, FL, balls_, floatingTexts])) return;
  drawPlunger(pull, phase === 'plunger');
  for (const flipper of FL) drawFlipper(flipper);
  for (const ball of balls_) drawBall(ball, ahead);
  drawFloatingTexts();
}
