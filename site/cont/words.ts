import { VeskCatalog } from '../../logic/portal/catalog.ts';

/** Whole credits, never more than there are: 1234.9 gives "1.234". */
export function fmtDown(amount: unknown): string {
  const whole = Math.floor(Number(amount)) || 0;
  return String(whole).replace(/\B(?=(\d{3})+$)/g, '.');
}

/** How long ago something happened, rounded; its date after a month. */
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

/** A part of a whole in percent, at most 100. */
export const percent = (value: number, need: number): number =>
  Math.min(100, Math.round((100 * value) / Math.max(1, need)));

export const gameName = (id: string): string =>
  VeskCatalog.GAMES.find(game => game.id === id)?.name ?? id;
