import type { SlotTheme } from '../theme.ts';
import { alchimist } from './alchimist.ts';
import { atlantis } from './atlantis.ts';
import { comori } from './comori.ts';
import { dacii } from './dacii.ts';
import { egipt } from './egipt.ts';
import { ferma } from './ferma.ts';
import { fructe } from './fructe.ts';
import { fructe2 } from './fructe2.ts';
import { fruitcrash } from './fruitcrash.ts';
import { jad } from './jad.ts';
import { legume } from './legume.ts';
import { luckydrop } from './luckydrop.ts';
import { lupulargint } from './lupulargint.ts';
import { neon } from './neon.ts';
import { oceanul } from './oceanul.ts';
import { pirati } from './pirati.ts';
import { pirati2 } from './pirati2.ts';
import { roma } from './roma.ts';
import { samurai } from './samurai.ts';
import { sapte } from './sapte.ts';
import { templul } from './templul.ts';
import { timpului } from './timpului.ts';
import { vampir } from './vampir.ts';
import { vikingi } from './vikingi.ts';
import { zombi } from './zombi.ts';

/** Every slot game by its id. */
export const SLOT_THEMES: Record<string, SlotTheme> = {
  alchimist,
  atlantis,
  comori,
  dacii,
  egipt,
  ferma,
  fructe,
  fructe2,
  fruitcrash,
  jad,
  legume,
  luckydrop,
  lupulargint,
  neon,
  oceanul,
  pirati,
  pirati2,
  roma,
  samurai,
  sapte,
  templul,
  timpului,
  vampir,
  vikingi,
  zombi,
};
