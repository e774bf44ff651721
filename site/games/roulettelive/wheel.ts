import { need } from '../../base/dom.ts';
import type { BallPosition, Manner } from '../roulette/ball.ts';
import { rouletteWheel, type Wheel, type WheelEvents } from '../roulette/wheel.ts';
import { croupierClip } from './clip.ts';

// Places the wheel in a photograph of the table. When the ball lies still, the camera zooms in on
// its pocket.

/** Centre of the photographed wheel on the stage. */
const [WX, WY] = [343, 703];
/**
 * The wheel's scale on the stage, and its vertical compression: the photograph shows it at an
 * angle, so it looks like an ellipse.
 */
const [WS, SY] = [0.839, 0.46];

const ZOOM = 2.6;
/** Position on the stage to which the zoom moves the winning pocket. */
const [TO_X, TO_Y] = [960, 520];
const RESULT_MS = 900;

const HALTS: Manner = { halts: true, hops: { first: 44, keeps: 0.68, least: 5 } };

export function liveWheel({ landed }: WheelEvents): Wheel {
  const stage = need('stage');
  const layer = need('zoomLayer');
  let betting = false;
  let result: ReturnType<typeof setTimeout> | undefined;

  function zoomTo({ angle, radius }: BallPosition): void {
    const x = WX + Math.sin(angle) * radius * WS;
    const y = WY - Math.cos(angle) * radius * WS * SY;
    layer.style.transform = `translate(${TO_X - ZOOM * x}px, ${TO_Y - ZOOM * y}px) scale(${ZOOM})`;
    stage.classList.add('zoomed');
  }

  const wheel = rouletteWheel(
    {
      thrown: croupierClip(),
      landed(n, position) {
        // No zoom if the player joined after the ball had landed, or if a background tab shows it
        // so late that the next bets are already open.
        if (!position || betting) return landed(n);
        zoomTo(position);
        result = setTimeout(landed, RESULT_MS, n);
      },
    },
    HALTS,
  );

  return {
    ...wheel,
    setBetsOpen(on) {
      betting = on;
      wheel.setBetsOpen(on);
    },
    hideResult() {
      clearTimeout(result);
      layer.style.transform = '';
      stage.classList.remove('zoomed');
      wheel.hideResult();
    },
  };
}
