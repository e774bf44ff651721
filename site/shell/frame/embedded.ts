import { scope } from '../../base/scope.ts';

// Inside another site's frame a player expects the account's credit: demo credit would look like
// a loss, so an unreachable server is shown as such.
if (new URLSearchParams(location.search).get('embedded') === '1')
  scope.VESK_CONFIG = { ...scope.VESK_CONFIG, localFallback: false };
