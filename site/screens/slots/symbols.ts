import { whenIdle } from '../../base/idle.ts';
import { picture, theme } from './theme.ts';

// Creates a motion-blurred picture of each symbol for the turning reels. It is drawn only once,
// because a CSS filter on moving pictures would cost time in every frame.

const SIZE = 128;
/**
 * Each step blends the picture with a copy of itself, shifted by this many pixels; together they
 * blur it over 31 pixels.
 */
const STEPS = [1, 2, 4, 8, 16];

const sharp = theme.symbols.map((_, symbol) => picture(symbol));
const blurred: string[] = [];
/** References that make the browser keep the pictures decoded. */
const kept: HTMLImageElement[] = [];

export const sharpPicture = (symbol: number): string => sharp[symbol];
export const blurredPicture = (symbol: number): string => blurred[symbol] ?? sharp[symbol];

async function load(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.src = address;
  await image.decode();
  kept.push(image);
  return image;
}

function createContext(): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), { width: SIZE, height: SIZE });
  const pen = canvas.getContext('2d')!;
  pen.globalCompositeOperation = 'lighter';
  pen.globalAlpha = 0.5;
  return pen;
}

async function blurSymbol(symbol: number, easels: CanvasRenderingContext2D[]): Promise<void> {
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
  blurred[symbol] = address;
}

/**
 * Creates the blurred pictures one after the other, so that the first spin needn't wait. Until
 * then, the reels use sharp ones.
 */
export function blurSymbols(): void {
  const easels = [createContext(), createContext()];
  const next = (symbol: number) => {
    // Also continues after a picture that can't be loaded; it leaves an empty cell on the reel.
    const goOn = () => symbol + 1 < sharp.length && whenIdle(() => next(symbol + 1));
    blurSymbol(symbol, easels).then(goOn, goOn);
  };
  whenIdle(() => next(0));
}
