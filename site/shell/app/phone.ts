import { inPhoneApp } from '../../base/bridge.ts';

// A browser needs nothing of what the phone app adds.
if (inPhoneApp()) void import('./native/main.ts');
