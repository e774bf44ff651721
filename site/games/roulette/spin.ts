// How the wheel turns while no ball makes for its number: driven while bets are open, then running
// out. Every motion is known from its start, so that the device can play it without the page's help.

const TOP_SPEED = 2.2;
const GAIN = 1.6;
/** The brake: a little always, and more the faster it turns. */
const [DRAG, AIR] = [0.1, 0.5];

/** A turn that begins with an angle and a speed, in radians and seconds. */
export interface Spin {
  angle(seconds: number): number;
  speed(seconds: number): number;
  /** From here on it turns evenly, or not at all. */
  steady: number;
}

export function driven(from: number, first: number): Spin {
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

export function runningOut(from: number, first: number): Spin {
  // What the speed would fall to if friction could push backwards.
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
