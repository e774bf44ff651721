import { scope } from '../../base/scope.ts';
import { toast } from '../../base/toast.ts';
import type { AnyState } from './types.ts';

/**
 * Opens a player's profile when their name plate is clicked; the player's own plate opens the
 * friends window.
 */
export function openProfileOnClick(stage: HTMLElement, state: () => AnyState | null): void {
  stage.addEventListener('click', event => {
    const pressed = event.target instanceof Element && event.target.closest('.pl[data-seat]');
    const seat = pressed && state()?.seats[Number((pressed as HTMLElement).dataset.seat)];
    if (!seat) return;
    if (seat.bot) toast(`${seat.name} nu primește cereri de prietenie acum.`, 2600);
    else if (seat.me) scope.SocialUI?.friends(stage);
    else if (seat.pid !== null) scope.SocialUI?.player(Number(seat.pid), stage);
  });
}
