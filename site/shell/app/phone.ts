import './push-account.ts';
import { inPhoneApp } from '../../base/bridge.ts';

// Browsers don't need the code for the phone app, so it is loaded only there.
if (inPhoneApp()) void import('./native/main.ts');
