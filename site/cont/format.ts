import { VeskCatalog } from '../../logic/portal/catalog.ts';

/** Formats an amount of credit, rounded down so that it's never too high: 1234.9 gives "1.234". */
export function fmtDown(amount: unknown): string {
  const whole = Math.floor(Number(amount)) || 0;
  return String(whole).replace(/\B(?=(\d{3})+$)/g, '.');
}

/** Returns how long ago something happened, or its date if that was 30 days ago or more. */
export function since(at: number): string {
  const seconds = (Date.now() - at) / 1000;
  if (seconds < 90) return 'acum';
  if (seconds < 3600) return `acum ${Math.round(seconds / 60)} min`;
  if (seconds < 86_400) return `acum ${Math.round(seconds / 3600)} h`;
  const days = Math.round(seconds / 86_400);
  if (days === 1) return 'ieri';
  if (days < 30) return `acum ${days} zile`;
  return new Date(at).toLocaleDateString('ro-RO', {
    day: '2-digit',
    month: '2-digit',
    year: 'numeric',
  });
}

/** Returns `value` as a percentage of `need`, at most 100. */
export const percent = (value: number, need: number): number =>
  Math.min(100, Math.round((100 * value) / Math.max(1, need)));

export const gameName = (id: string): string =>
  VeskCatalog.GAMES.find(game => game.id === id)?.name ?? id;
