/** The colour of a game or category as a hue, with how strong it is. */
export interface Tint {
  hue: number;
  chroma?: number;
}

/** Style properties that colour a card: its ground from a light tint to near black, and a glow. */
export function colours({ hue, chroma = 0.16 }: Tint): string {
  const tone = (light: number, part: number) => `oklch(${light} ${chroma * part} ${hue})`;
  return (
    `--bgc:linear-gradient(160deg,${tone(0.62, 1)},${tone(0.4, 1)} 52%,${tone(0.17, 0.5)});` +
    `--glow:oklch(0.8 ${chroma * 0.8} ${hue}/.5)`
  );
}
