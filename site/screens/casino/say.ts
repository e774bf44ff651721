import { toast } from '../../base/toast.ts';

/** One short line over the table. */
export const say = (text: string, ms = 2200): void => toast(text, ms);

/** Says why the table refused. */
export const sayRefusal = ({ error }: { error?: string }): void => say(error || 'Eroare');
