import { scope } from '../../base/scope.ts';

const NAME: Record<string, string> = {
  p: 'pion',
  n: 'cal',
  b: 'nebun',
  r: 'turn',
  q: 'regină',
  k: 'rege',
};

const COLOURED: Record<string, [white: string, black: string]> = {
  p: ['pion alb', 'pion negru'],
  n: ['cal alb', 'cal negru'],
  b: ['nebun alb', 'nebun negru'],
  r: ['turn alb', 'turn negru'],
  q: ['regină albă', 'regină neagră'],
  k: ['rege alb', 'rege negru'],
};

/** Returns the name of a piece with its colour, for screen readers. */
export const colouredName = (letter: string): string =>
  COLOURED[letter.toLowerCase()][letter < 'a' ? 0 : 1];

const addressOf = (letter: string): string => {
  const kind = letter.toLowerCase();
  return `img/${letter === kind ? 'b' : 'w'}${kind}.webp`;
};

/** Pictures and names of the pieces. Capital letters stand for White, small ones for Black. */
export const SahPieces = {
  svg: (letter: string): string =>
    `<img src="${addressOf(letter)}" alt="" draggable="false" width="170" height="240">`,
  defs: '',
  NAME,
};

declare module '../../base/scope.ts' {
  interface PageScope {
    SahPieces?: typeof SahPieces;
  }
}
scope.SahPieces = SahPieces;
