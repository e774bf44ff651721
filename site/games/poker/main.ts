import './theme.css';
import { at } from '../../screens/poker/layout.ts';
import { OVAL } from '../../screens/poker/oval.ts';
import { startPoker } from '../../screens/poker/screen.ts';

void startPoker({ ...OVAL, own: at(600, 890) });
