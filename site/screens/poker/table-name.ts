import { translated } from '../../base/text.ts';

/** In the player's language, but for the name that its owner gave a private table. */
export const tableName = ({ name, priv }: { name: string; priv?: unknown }): string =>
  !priv || name.startsWith('Masa lui ') ? translated(name) : name;
