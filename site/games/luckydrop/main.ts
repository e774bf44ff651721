import './plinko.ts';
import '../../slots/main.ts';
import { standFor } from '../../slots/stand-in.ts';

standFor('luHelp', 'btnInfo');
standFor('luInfo', 'btnInfo');
