import { el, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import type { TurnLeft } from '../../screens/match/turn.ts';
import { plate } from '../../screens/tables/plate.ts';
import { clockText } from '../../screens/tables/turn-ring.ts';
import { SahPieces } from './pieces.ts';
import type { SahState } from './types.ts';

const WORTH: Record<string, number> = { p: 1, n: 3, b: 3, r: 5, q: 9 };
const worth = (piece: string): number => WORTH[piece.toLowerCase()] ?? 0;
const sum = (pieces: string[]): number => pieces.reduce((all, piece) => all + worth(piece), 0);

const LOW_CLOCK_MS = 30_000;

const picture = (letter: string): HTMLElement => {
  const disc = el('span', { class: 'disc' });
  disc.innerHTML = SahPieces.svg(letter);
  return disc;
};

/** Shows one player: the plate with the pieces they have captured, and their clock. */
export function side(plateId: string, clockId: string) {
  const shown = plate(need(plateId));
  const king = el('span', { class: 'king' });
  const colour = el('span');
  const taken = el('span', { class: 'taken' });
  const ahead = el('b');
  const tray = el('div', { class: 'tray' }, taken, ahead);
  shown.line.append(el('div', { class: 'colour' }, king, colour), tray);
  const clock = need(clockId);
  const knight = el('span', { class: 'knight' });
  const time = el('b', { class: 'number' });
  clock.replaceChildren(knight, time);

  let seat = 0;
  let drawn = '';

  return {
    /** Shows the player who has the white pieces, or the black ones. */
    show(S: SahState, white: boolean) {
      const { game } = S;
      const first = game?.white ?? 0;
      seat = white ? first : 1 - first;
      shown.show(seat, S.seats[seat], S.phase === 'playing' && !game?.ended && S.current === seat);

      const own = game?.caps[white ? 'w' : 'b'] ?? [];
      const others = game?.caps[white ? 'b' : 'w'] ?? [];
      const lead = sum(own) - sum(others);
      setText(ahead, lead > 0 ? `+${lead}` : '');
      setText(colour, white ? 'Albele' : 'Negrele');
      const kinds = [...new Set(own)].sort((a, b) => worth(b) - worth(a));
      const counts = kinds.map(kind => own.filter(piece => piece === kind).length);
      const key = `${white} ${kinds} ${counts}`;
      if (key === drawn) return;
      drawn = key;
      taken.replaceChildren(
        ...kinds.map((kind, i) => {
          const pile = el('span', {}, counts[i] > 1 && el('small', {}, counts[i]));
          pile.insertAdjacentHTML('afterbegin', SahPieces.svg(kind));
          return pile;
        }),
      );
      king.replaceChildren(picture(white ? 'K' : 'k'));
      knight.replaceChildren(picture(white ? 'N' : 'n'));
    },
    /**
     * Updates the clock and the ring that shows the time left for the turn. `passed`: milliseconds
     * since the state arrived.
     */
    tick(S: SahState, passed: number, turn: TurnLeft) {
      const { game, phase, current } = S;
      clock.hidden = !game;
      if (!game) return;
      const runs = phase === 'playing' && game.run === seat && !game.ended;
      const left = game.clock[seat] - (runs ? passed : 0);
      setText(time, clockText(left));
      clock.classList.toggle('runs', runs);
      clock.classList.toggle('low', runs && left < LOW_CLOCK_MS);
      if (phase === 'playing' && !game.ended && current === seat) {
        shown.ring.show(turn.part, turn.low);
      }
    },
  };
}
