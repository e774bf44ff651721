import './plinko.ts';
import '../../screens/slots/main.ts';
import { standFor } from '../../screens/slots/stand-in.ts';

standFor('luHelp', 'btnInfo');
standFor('luInfo', 'btnInfo');
