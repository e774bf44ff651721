import './theme.css';
import { at } from '../../screens/poker/layout.ts';
import { OVAL, seatAt } from '../../screens/poker/oval.ts';
import { startPoker } from '../../screens/poker/screen.ts';

// The player's five cards leave only a narrow corner for the buttons, whose panels open upwards.
// The two seats next to the player are moved up, so that these panels don't cover them.
const spots = OVAL.spots
  .with(1, seatAt([330, 632], [650, 640], [506, 716]))
  .with(5, seatAt([1590, 632], [1270, 640], [1414, 716], true));

void startPoker({ ...OVAL, spots, own: at(1220, 900) });
