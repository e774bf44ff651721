// Draws the faces of a die in a square of 100 × 100, for rolling dice and for small flat ones.

type Point = [x: number, y: number];

const PIPS: Record<number, Point[]> = {
  1: [[50, 50]],
  2: [
    [27, 27],
    [73, 73],
  ],
  3: [
    [25, 25],
    [50, 50],
    [75, 75],
  ],
  4: [27, 73].flatMap(y => [27, 73].map((x): Point => [x, y])),
  5: [...[25, 75].flatMap(y => [25, 75].map((x): Point => [x, y])), [50, 50]],
  6: [27, 73].flatMap(x => [23, 50, 77].map((y): Point => [x, y])),
};

interface Skin {
  face: string;
  edge: string;
  pip: string;
  outline: string;
}
export type SkinName = 'red' | 'bone' | 'white';

export const SKINS: Record<SkinName, Skin> = {
  red: {
    face: 'rgba(214,22,34,.92)',
    edge: 'rgba(120,0,10,.9)',
    pip: '#fff',
    outline: '#00000040',
  },
  bone: { face: '#f4e9d2', edge: '#b8a27a', pip: '#1a1208', outline: '#00000066' },
  white: { face: '#fffaf0', edge: '#d8cdb8', pip: '#111', outline: '#0000004d' },
};

/** Draws the pips of a face in this colour. */
export const pips = (n: number, colour: string, outline?: string): string =>
  (PIPS[n] ?? [])
    .map(([x, y]) => {
      const rim = outline ? ` stroke="${outline}" stroke-width="1.5"` : '';
      return `<circle cx="${x}" cy="${y}" r="${n === 1 ? 12 : 9.5}" fill="${colour}"${rim}/>`;
    })
    .join('');

const square = (size: number, face: string, edge: string, dots: string): string =>
  `<svg class="die-flat" viewBox="0 0 100 100" width="${size}" height="${size}" aria-hidden="true"><rect x="3" y="3" width="94" height="94" rx="18" fill="${face}" stroke="${edge}" stroke-width="4"/>${dots}</svg>`;

export function flatSVG(n: number, size: number, skin?: string): string {
  const { face, edge, pip } = SKINS[skin as SkinName] ?? SKINS.white;
  return square(size, face, edge, pips(n, pip));
}

/** Returns the pip colour of an East Asian die, on which one and four are red. */
export const asianPipColour = (n: number): string => (n === 1 || n === 4 ? '#c3172b' : '#1a1208');
export const ivorySVG = (n: number, size: number): string =>
  square(size, '#fff6e0', '#c9b083', pips(n, asianPipColour(n)));
