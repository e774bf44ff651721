import '../../screens/slots/main.ts';
import { standFor } from '../../screens/slots/stand-in.ts';

standFor('s7I1', 'btnInfo');
standFor('s7I2', 'btnInfo');
