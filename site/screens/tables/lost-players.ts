import { called } from '../../base/text.ts';
import { barLine } from './bar-line.ts';

/**
 * Shows which players at the table are disconnected and, in `outcome`, what happens then. `endsIn`
 * is the time left until that, in milliseconds.
 */
export function tellLost(names: string[] = [], outcome = '.', endsIn?: number): void {
  const who = `${names.map(called).join(', ')} ${names.length === 1 ? 'a' : 'au'} pierdut legătura`;
  barLine('people', names.length > 0 ? who + outcome : '', undefined, endsIn);
}
