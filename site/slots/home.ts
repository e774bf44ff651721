import { lobbyHref } from '../base/place.ts';
import { scope } from '../base/scope.ts';
import { emit } from './events.ts';
import { silence } from './sounds.ts';

export function goHome(): void {
  emit('home');
  silence();
  if (scope.VeskFx) scope.VeskFx.go(lobbyHref());
  else location.href = lobbyHref();
}
