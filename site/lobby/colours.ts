/** Colour of a game or category: hue and chroma (intensity) as in the CSS function `oklch()`. */
export interface Tint {
  hue: number;
  chroma?: number;
}

/** Returns the CSS variables for a card's colours: a gradient as its background, and its glow. */
export function colours({ hue, chroma = 0.16 }: Tint): string {
  const tone = (light: number, part: number) => `oklch(${light} ${chroma * part} ${hue})`;
  return (
    `--bgc:linear-gradient(160deg,${tone(0.62, 1)},${tone(0.4, 1)} 52%,${tone(0.17, 0.5)});` +
    `--glow:oklch(0.8 ${chroma * 0.8} ${hue}/.5)`
  );
}
