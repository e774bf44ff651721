import { called } from '../../base/text.ts';
import { barLine } from './bar-line.ts';

/**
 * Says who at the table has lost the line, for as long as that is so, and what comes of it; `endsIn`
 * is when it does.
 */
export function tellLost(names: string[] = [], outcome = '.', endsIn?: number): void {
  const who = `${names.map(called).join(', ')} ${names.length === 1 ? 'a' : 'au'} pierdut legătura`;
  barLine('people', names.length > 0 ? who + outcome : '', undefined, endsIn);
}
