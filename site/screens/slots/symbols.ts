import { whenIdle } from '../../base/idle.ts';
import { picture, theme } from './theme.ts';

// A symbol that flies past is smeared along its way. That is drawn once for all: a filter on moving
// pictures would cost every frame.

const SIZE = 128;
/** Each step lays the picture over itself, moved by so much: together a streak of 31 points. */
const STEPS = [1, 2, 4, 8, 16];

const sharp = theme.symbols.map((_, symbol) => picture(symbol));
const smeared: string[] = [];
/** Held here, so that the browser keeps them decoded. */
const kept: HTMLImageElement[] = [];

export const sharpPicture = (symbol: number): string => sharp[symbol];
export const passingPicture = (symbol: number): string => smeared[symbol] ?? sharp[symbol];

async function load(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.src = address;
  await image.decode();
  kept.push(image);
  return image;
}

function easel(): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), { width: SIZE, height: SIZE });
  const pen = canvas.getContext('2d')!;
  pen.globalCompositeOperation = 'lighter';
  pen.globalAlpha = 0.5;
  return pen;
}

async function smear(symbol: number, easels: CanvasRenderingContext2D[]): Promise<void> {
  const picture = await load(sharp[symbol]);
  STEPS.forEach((step, i) => {
    const pen = easels[i % 2];
    const image = i === 0 ? picture : easels[(i + 1) % 2].canvas;
    pen.clearRect(0, 0, SIZE, SIZE);
    for (const side of [-0.5, 0.5]) pen.drawImage(image, 0, side * step, SIZE, SIZE);
  });
  const streaks = easels[(STEPS.length + 1) % 2].canvas;
  const blob = await new Promise<Blob | null>(done => streaks.toBlob(done, 'image/webp', 0.8));
  if (!blob) return;
  const address = URL.createObjectURL(blob);
  await load(address);
  smeared[symbol] = address;
}

/** One after the other, so that the first spin need not wait; until then symbols pass sharp. */
export function smearSymbols(): void {
  const easels = [easel(), easel()];
  const next = (symbol: number) => {
    // A picture that cannot be loaded stays an empty place on the reel.
    const goOn = () => symbol + 1 < sharp.length && whenIdle(() => next(symbol + 1));
    smear(symbol, easels).then(goOn, goOn);
  };
  whenIdle(() => next(0));
}
