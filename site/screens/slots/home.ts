import { goHome as leave } from '../../base/navigation.ts';
import { emit } from './published-events.ts';
import { silence } from './sounds.ts';

export function goHome(): void {
  emit('home');
  silence();
  leave();
}
