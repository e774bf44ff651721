import './theme.css';
import { scope } from '../../base/scope.ts';
import { at } from '../../screens/poker/layout.ts';
import { OVAL } from '../../screens/poker/oval.ts';
import { startPoker } from '../../screens/poker/screen.ts';
import { filmedButtons } from './buttons.ts';
import { dealFromBoxes } from './deal.ts';
import { loadFilms } from './film.ts';
import { SEAT_ORDER, SPOTS } from './layout.ts';
import { filmedStates } from './states.ts';

// Texas hold'em at a table filmed in a studio, with a dealer.

Object.assign(scope, {
  POKER_POS: SPOTS,
  POKER_LAYOUT: SEAT_ORDER,
  POKER_CENTER: at(1300, 440),
  POKER_POT: at(963, 560),
  POKER_BASE: '../poker/',
  POKER_STATE_FILTER: filmedStates(),
  POKER_ANIM_DEAL: dealFromBoxes,
} satisfies Partial<typeof scope>);

filmedButtons();
loadFilms();
void startPoker({ ...OVAL, own: at(972, 779) });
