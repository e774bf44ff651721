/*
 * Opens a dialog with a player's profile and lets the friendship be changed from there.
 * `showPlayer` shows a loading text first, then replaces it with the elements from `draw` or with
 * an error text. After that, the friend button works by itself: it sends its requests and updates
 * its own label without reading the profile again.
 */
import type { PublicPlayer } from '../../../logic/portal/account.ts';
import { el } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { addFriend, readPlayer, removeFriend } from '../../player/social-requests.ts';
import { avatar, nameOf } from '../avatar.ts';
import { playing } from './activity-text.ts';
import { dialog, sureToRemove } from './layer.ts';
import { showSocialWindow } from './social-window.ts';

const HIDDEN = 'Acest jucător nu primește cereri de prietenie acum.';

/** Shows the profile of a player at the table, with a button for adding a friend. */
export async function showPlayer(id?: number | null, host?: HTMLElement): Promise<void> {
  // Does nothing for a missing id, and for 0 as well.
  if (!id) return;
  // Without a server connection there is no profile to request, so the dialog just explains this.
  if (VeskProfile.mode !== 'remote') {
    dialog(host, 'PROFIL', [
      el('p', {}, 'Profilul și prietenii merg doar când ești conectat la server.'),
    ]);
    return;
  }
  const { body } = dialog(host, 'JUCĂTOR', [el('p', {}, 'Se încarcă…')], { panel: 'soc-player' });
  try {
    // `draw` runs inside the `try` too, so a failure while drawing also replaces the loading text.
    body.replaceChildren(...draw(await readPlayer(id), host));
  } catch (error) {
    // The comparison needs the server's exact wording. If that text changes, players see the raw
    // message instead of `HIDDEN`.
    const { message } = error as Error;
    // Players at the table do exist, so "not found" means that this player has hidden the profile.
    const text = message === 'Jucător inexistent.' ? HIDDEN : message;
    body.replaceChildren(el('p', { class: 'error-text' }, text));
  }
}

function draw(player: PublicPlayer, host?: HTMLElement): HTMLElement[] {
  const { id, name, level, bestWin, online, where, me, friend } = player;
  // `where` counts only while the player is online; the avatar below distinguishes the same three
  // cases.
  const state = online ? (where ? `● online · ${playing(where)}` : '● online') : '● offline';
  return [
    el(
      'div',
      { class: 'soc-who' },
      avatar(name, id, online ? (where ? 'playing' : 'online') : ''),
      el(
        'div',
        {},
        nameOf(name),
        el('p', {}, `Nivel ${level} · cel mai mare câștig ${fmt(bestWin)}`),
        el('p', { class: online ? 'soc-good' : 'soc-away' }, state),
      ),
    ),
    me
      ? el('p', {}, 'Acesta ești tu.')
      : el('div', { class: 'choices' }, friend && messageButton(id, host), friendButton(player)),
  ];
}

const messageButton = (id: number, host?: HTMLElement): HTMLElement =>
  el(
    'button',
    { type: 'button', class: 'button', onClick: () => showSocialWindow(host, { chat: id }) },
    icon('mail'),
    'MESAJ',
  );

/**
 * `friend` is a local copy that records the current state, so the same button can add and remove
 * in turn.
 */
function friendButton({ id, name, friend }: PublicPlayer): HTMLButtonElement {
  const button = el('button', { type: 'button' });
  // Sets the whole class and content anew, so nothing of the previous label or an error message
  // remains.
  const label = (text: string, look: string, ...sign: Node[]) => {
    button.className = `button ${look}`;
    button.replaceChildren(...sign, text);
  };
  const offer = () => label('ADAUGĂ PRIETEN', 'gold', icon('star-fill'));
  if (friend) label('ELIMINĂ DIN PRIETENI', 'alt');
  else offer();

  button.addEventListener('click', async () => {
    // Only removing needs a confirmation. If the player declines, nothing is sent and the button
    // stays as it is.
    if (friend && !(await sureToRemove(name))) return;
    // Prevents a second request while the first is still running.
    button.disabled = true;
    try {
      await (friend ? removeFriend(id) : addFriend(id));
      // Changes only after the request has succeeded. After a failure, the next press therefore
      // tries the same action again.
      friend = !friend;
      if (friend) label('✓ PRIETEN ADĂUGAT', 'alt');
      else offer();
    } catch (error) {
      // The error takes the place of the label until a later press succeeds.
      button.textContent = (error as Error).message;
    }
    // Reached after a failure too, because the error is caught above.
    button.disabled = false;
  });
  return button;
}
