import '../../screens/slots/main.ts';
import { forwardClicks } from '../../base/dom.ts';

forwardClicks('s7I1', 'btnInfo');
forwardClicks('s7I2', 'btnInfo');
