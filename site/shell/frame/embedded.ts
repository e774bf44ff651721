import { scope } from '../../base/scope.ts';

// In a frame of another site, players expect the credit of their account. Demo credit would look
// like a loss, so the page reports an unreachable server instead of starting the demo.
if (new URLSearchParams(location.search).get('embedded') === '1')
  scope.VESK_CONFIG = { ...scope.VESK_CONFIG, localFallback: false };
