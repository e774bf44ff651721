import './room.css';
import { OVAL, place } from '../../screens/poker/oval.ts';
import { at } from '../../screens/poker/room.ts';
import { startPoker } from '../../screens/poker/screen.ts';

// The player's five cards leave the buttons only a narrow corner, and panels open above them. The
// two seats next to the player are moved up, so that the panels don't cover them.
const places = OVAL.places
  .with(1, place([330, 632], [650, 640], [506, 716]))
  .with(5, place([1590, 632], [1270, 640], [1414, 716], true));

void startPoker({ ...OVAL, places, own: at(1220, 900) });
