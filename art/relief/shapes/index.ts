import { animals } from './animals.ts';
import { people } from './people.ts';
import { things } from './things.ts';

// Our own drawings: SVG paths on a square of 512, already in their final position. Symmetrical
// drawings consist of their right half only; figures that use them set `twin`.

export const shapes: Record<string, string> = { ...people, ...animals, ...things };
