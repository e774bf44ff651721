import './room.css';
import { OVAL } from '../../poker/oval.ts';
import { at } from '../../poker/room.ts';
import { startPoker } from '../../poker/screen.ts';

void startPoker({ ...OVAL, own: at(1220, 900) });
