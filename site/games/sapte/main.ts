import '../../screens/slots/main.ts';
import { standFor } from '../../base/dom.ts';

standFor('s7I1', 'btnInfo');
standFor('s7I2', 'btnInfo');
