import './room.css';
import { OVAL, place } from '../../screens/poker/oval.ts';
import { at } from '../../screens/poker/room.ts';
import { startPoker } from '../../screens/poker/screen.ts';

// Five own cards leave the buttons a narrow corner. What opens above them shall not hide a player.
const places = OVAL.places
  .with(1, place([330, 632], [650, 640], [506, 716]))
  .with(5, place([1590, 632], [1270, 640], [1414, 716], true));

void startPoker({ ...OVAL, places, own: at(1220, 900) });
