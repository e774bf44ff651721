import './room.css';
import { scope } from '../../base/scope.ts';
import { OVAL } from '../../screens/poker/oval.ts';
import { at } from '../../screens/poker/room.ts';
import { startPoker } from '../../screens/poker/screen.ts';
import { filmedButtons } from './buttons.ts';
import { dealFromBoxes } from './deal.ts';
import { loadFilms } from './film.ts';
import { LAYOUT, PLACES } from './places.ts';
import { filmedStates } from './states.ts';

// Texas hold'em at a table filmed in a studio, with a dealer.

Object.assign(scope, {
  POKER_POS: PLACES,
  POKER_LAYOUT: LAYOUT,
  POKER_CENTER: at(1300, 440),
  POKER_POT: at(963, 560),
  POKER_BASE: '../poker/',
  POKER_STATE_FILTER: filmedStates(),
  POKER_ANIM_DEAL: dealFromBoxes,
} satisfies Partial<typeof scope>);

filmedButtons();
loadFilms();
void startPoker({ ...OVAL, own: at(972, 779) });
