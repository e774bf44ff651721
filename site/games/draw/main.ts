import './room.css';
import { OVAL } from '../../screens/poker/oval.ts';
import { at } from '../../screens/poker/room.ts';
import { startPoker } from '../../screens/poker/screen.ts';

void startPoker({ ...OVAL, own: at(1220, 900) });
