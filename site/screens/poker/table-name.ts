import { translated } from '../../base/text.ts';

/** Translates a table's name, except a name that a player has given to a private table. */
export const tableName = ({ name, priv }: { name: string; priv?: unknown }): string =>
  !priv || name.startsWith('Masa lui ') ? translated(name) : name;
