// Draws the crystal in the middle of the wheel. It turns with the rotor, so that its facets
// sparkle.

const RADIUS = 52;
const TINTS = ['#cfe4ff', '#ffdcea', '#d8ffe6', '#fff4c8'];

/**
 * Angles run clockwise from the top, in radians: `at(0, 52)` gives "0.0,-52.0".
 */
const at = (turn: number, radius: number): string =>
  [Math.sin(turn), -Math.cos(turn)].map(part => (part * radius).toFixed(1)).join();
/**
 * `from` turns the ring by a fraction of one corner step; 0.5 with 8 corners is 22.5 degrees.
 */
const ring = (corners: number, radius: number, from = 0): string[] =>
  Array.from({ length: corners }, (_, i) => at(((i + from) / corners) * 2 * Math.PI, radius));

export function crystal(): string {
  const [inner, outer] = [ring(12, RADIUS / 2), ring(12, RADIUS)];
  const facets = outer.map((corner, i) => {
    const next = (i + 1) % 12;
    const turn = ((i + 0.5) / 12) * 2 * Math.PI;
    // Opacity stays between 0.35 and 0.95. The pattern repeats every third of a turn, thus every
    // four facets, in step with the four tints.
    const light = 0.35 + 0.6 * Math.abs(Math.cos(1.5 * turn + 0.6));
    // Each facet is a quadrilateral between both rings; `next` wraps to 0 to close the circle.
    const points = [inner[i], corner, outer[next], inner[next]].join(' ');
    return `<path d="M${points}z" fill="${TINTS[i % 4]}" fill-opacity="${light.toFixed(2)}"/>`;
  });
  const top = ring(8, RADIUS / 2, 0.5).join(' ');
  return `<svg class="crystal" viewBox="-54 -54 108 108"><circle r="52" fill="#56627a"/>${facets.join('')}<path d="M${top}z" fill="#f6faff" stroke="#fff"/><path d="M${top}z" fill="#8fb4e0" fill-opacity=".35" transform="scale(.62)"/></svg>`;
}
