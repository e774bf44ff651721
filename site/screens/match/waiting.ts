import { el, need } from '../../base/dom.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { AnyState } from './types.ts';

const sitting = followAction();
/**
 * Whether a press can be meant for JOACĂ. The box appears over the board by itself, and a press
 * right after that was meant for the board.
 */
export const isSeatNoticed = sitting.isNoticed;

/** Updates the box over the board while the table waits for players. */
export function showWaiting(S: AnyState): void {
  const [box, sit] = ['waitBox', 'waitSit'].map(id => need(id));
  const couldSit = !box.hidden && !sit.hidden;
  box.hidden = S.phase !== 'waiting';
  if (box.hidden) return;
  const seated = S.me >= 0;
  const full = S.seats.every(seat => seat);
  // Players with too little credit are warned while the table still waits, so that they can collect
  // a bonus before the match begins.
  const poor = seated && (VeskProfile.get().credit ?? 0) < S.stake;
  need('waitSeats').replaceChildren(
    ...S.seats.map(seat =>
      seat
        ? el('i', { class: seat.away ? 'away' : 'on', title: seat.name, 'data-noi18n': true })
        : el('i', { title: 'liber' }),
    ),
  );
  setText(need('waitTxt'), poor ? 'Nu ai destul credit pentru miză.' : sentence(S, seated, full));
  sit.hidden = seated || full;
  if (!couldSit && !sit.hidden) sitting.pause(REACTION_MS);
  need('waitNum').hidden = !seated || poor || S.timeLeft === 0;
}

function sentence(S: AnyState, seated: boolean, full: boolean): string {
  const { queuePos, timeLeft, seats, stake, called = [] } = S;
  if (!seated && queuePos) return `Masa e plină. Ești pe locul ${queuePos} în așteptare.`;
  if (!seated && stake > 0) return `Miza e ${fmt(stake)}. Atinge JOACĂ ca să te așezi la masă.`;
  if (!seated) return 'Atinge JOACĂ ca să te așezi la masă';
  const missing = seats.flatMap(seat => (seat?.away ? seat.name : []));
  if (missing.length > 0) return `Partida începe când vine ${missing.join(', ')}`;
  if (called.length > 0 && !full) return `Invitație trimisă: ${called.join(', ')}`;
  if (timeLeft === 0) return 'Se așteaptă jucători…';
  return full ? 'Partida începe…' : 'Se așteaptă jucători. Partida începe în';
}

export function countDown(timeLeft: number): void {
  const number = need('waitNum');
  if (!number.hidden) setText(number, Math.ceil(timeLeft / 1000));
}
