import type { SahEvent } from '../../../logic/boards/sah/match.ts';
import { SahEngine } from '../../../logic/boards/sah.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import { SahPieces } from './pieces.ts';
import { nameOf, type SahState, type SahUi } from './types.ts';

/** Describes another player's move for screen readers. */
export function eventText(event: TableEvent | SahEvent, S: SahState): string | undefined {
  if (event.t !== 'move' || event.seat === S.me) return undefined;
  const { seat, to, cap } = event;
  const piece = SahPieces.NAME[(S.game?.board[to] ?? '').toLowerCase()] ?? '';
  const verb = cap ? 'a luat cu' : 'a mutat';
  return `${nameOf(S, seat)} ${verb}: ${piece} pe ${SahEngine.sqName(to)}`;
}

/** Shows the message and plays the sound for an event of the match. */
export function showEvent(event: TableEvent | SahEvent, S: SahState, ui: SahUi): void {
  if (!('seat' in event)) return;
  const name = nameOf(S, event.seat);
  const own = event.seat === S.me;
  if (event.t === 'first') {
    const black = S.me >= 0 ? `Ai negrele · ${name} începe` : `${name} are albele`;
    ui.toast(own ? 'Ai albele: tu începi!' : black, 2600);
  } else if (event.t === 'resign') {
    if (!own) ui.toast(`${name} a abandonat`);
  } else if (event.t === 'flag') {
    const others = `${name}: timpul a expirat pe ceas`;
    ui.toast(own ? 'Ți-a expirat timpul pe ceas!' : others, 2800);
  } else if (event.t === 'move') {
    ui.play(event.check ? 'check' : event.cap ? 'take' : 'move');
    if (!own && event.castle) ui.toast(`${name} a făcut rocada`, 1600);
    if (!own && event.promo) {
      ui.toast(`${name} a promovat pionul în ${SahPieces.NAME[event.promo]}`, 2000);
    }
    if (event.check && !S.game?.ended) {
      ui.toast(own || S.me < 0 ? 'ȘAH!' : 'Ești în ȘAH!', 1500);
    }
  }
}
