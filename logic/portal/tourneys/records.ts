// Data that clients receive about tournaments of any kind.

export interface Champion {
  name: string;
  bot: boolean;
}

export interface Leaderboard {
  rows: {
    pos: number;
    name: string;
    prize: number;
    wins: number;
    podium: number;
    played: number;
    me: boolean;
  }[];
  me: { pos: number; prize: number; played: number } | null;
  winners: { winner: Champion | null; at: number; entrants: number }[];
}
