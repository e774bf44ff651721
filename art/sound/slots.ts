import { atlantis } from './slots/atlantis.ts';
import { dacii } from './slots/dacii.ts';
import { egipt } from './slots/egipt.ts';
import { fructe } from './slots/fructe.ts';
import { pirati } from './slots/pirati.ts';
import { pirati2 } from './slots/pirati2.ts';
import { roma } from './slots/roma.ts';
import { samurai } from './slots/samurai.ts';
import { vampir } from './slots/vampir.ts';
import { zombi } from './slots/zombi.ts';

/** Slot machines with their own sounds. All others use the sounds of a similar game. */
export const slots = {
  atlantis,
  dacii,
  egipt,
  fructe,
  pirati,
  pirati2,
  roma,
  samurai,
  vampir,
  zombi,
};
