/*
 * Starts the slot screen with Plinko and forwards two extra buttons.
 */
import './plinko.ts';
import '../../screens/slots/main.ts';
import { forwardClicks } from '../../base/dom.ts';

forwardClicks('luHelp', 'btnInfo');
forwardClicks('luInfo', 'btnInfo');
