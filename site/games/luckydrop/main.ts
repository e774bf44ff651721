import './plinko.ts';
import '../../screens/slots/main.ts';
import { standFor } from '../../base/dom.ts';

standFor('luHelp', 'btnInfo');
standFor('luInfo', 'btnInfo');
