// Rotation of the wheel while no ball is heading for its number: it accelerates while bets are
// open, and then runs down. Each movement is calculated in advance, so that the browser can animate
// it without further scripts.

const TOP_SPEED = 2.2;
const GAIN = 1.6;
/** Friction of the wheel: a constant part, and one that grows with the speed. */
const [DRAG, AIR] = [0.1, 0.5];

/** A rotation that starts with a given angle and speed, in radians and seconds. */
export interface Spin {
  angle(seconds: number): number;
  speed(seconds: number): number;
  /** Seconds after which the speed no longer changes. */
  steady: number;
}

export function accelerating(from: number, first: number): Spin {
  const steady = Math.max(0, (TOP_SPEED - first) / GAIN);
  const speed = (s: number) => first + GAIN * Math.min(s, steady);
  return {
    steady,
    speed,
    angle(s) {
      const gaining = Math.min(s, steady);
      return from + ((first + speed(s)) / 2) * gaining + speed(s) * (s - gaining);
    },
  };
}

export function slowingDown(from: number, first: number): Spin {
  // The speed falls exponentially towards -`low`, but the wheel stops when the speed reaches 0.
  const low = DRAG / AIR;
  const steady = Math.log((first + low) / low) / AIR;
  const speed = (s: number) =>
    Math.max(0, (first + low) * Math.exp(-AIR * Math.min(s, steady)) - low);
  return {
    steady,
    speed,
    angle(s) {
      const t = Math.min(s, steady);
      return from + ((first + low) * (1 - Math.exp(-AIR * t))) / AIR - low * t;
    },
  };
}
