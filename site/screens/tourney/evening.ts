import type { EveningInfo, Standings } from '../../../logic/portal/tourneys/evening.ts';
import type { Champion } from '../../../logic/portal/tourneys/records.ts';

/** What the game server tells by itself. */
export interface EveningEvents {
  online: boolean;
  state: unknown;
  tInfo: EveningInfo;
  tLive: Standings;
  tStart: { name: string; table: string; back: boolean };
  tSoon: { name: string; min: number; at: string };
  tFinal: { players: number };
  tNoPrize: { name: string; place: number; min: number; hands: number };
  tPrize: { name: string; place: number; prize: number };
  tDone: { winner?: Champion | null };
  tCancel: { why: string };
}

export const winnerName = ({ winner }: { winner?: Champion | null }): string => winner?.name ?? '–';
