import type { EveningServerEvents } from '../../../logic/portal/tourneys/evening.ts';
import type { Champion } from '../../../logic/portal/tourneys/records.ts';

/** Events that a page receives from the game server during a tournament. */
export interface EveningEvents extends EveningServerEvents {
  online: boolean;
  state: unknown;
}

export const winnerName = ({ winner }: { winner?: Champion | null }): string => winner?.name ?? '–';
