// Positions of the grid lines of both boards, in stage coordinates. The background picture is drawn
// from the same values.

const lines = (from: number, length: number): number[] =>
  Array.from({ length: 11 }, (_, i) => from + (i * length) / 10);

export const LINES = {
  me: { x: lines(344.5, 542), y: lines(307.6, 480.9) },
  op: { x: lines(1055.3, 540.9), y: lines(307.6, 480.9) },
};
