import { animals } from './animals.ts';
import { people } from './people.ts';
import { things } from './things.ts';

// Drawings of our own, each a path on a square of 512 and already in its place. One that is the
// same on both sides needs only its right half: the part says `twin`.

export const shapes: Record<string, string> = { ...people, ...animals, ...things };
