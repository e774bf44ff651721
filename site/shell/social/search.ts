/*
 * Lets the player search for others and add them as friends. Typing starts a search after a pause,
 * and submitting the form starts it at once; both run the same `search`. It looks up a code or a
 * name, and draws the reply only if no newer search has begun. The rows get a button for adding
 * the player, which reports through the window's note line.
 */
import type { PublicPlayer } from '../../../logic/portal/account.ts';
import { el } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { addFriend, findPlayers, readPlayer } from '../../player/social-requests.ts';
import { avatar, nameOf } from '../avatar.ts';
import type { SocialWindow } from './social-window.ts';

const PAUSE_MS = 350;

/**
 * "#123" and "123" are both looked up as code 123, while "ana1" is searched as a name. A name made
 * only of digits is therefore treated as a code.
 */
const find = async (text: string): Promise<PublicPlayer[]> =>
  /^#?\d+$/.test(text) ? [await readPlayer(text.replace('#', ''))] : findPlayers(text);

/**
 * Returns the search field for players, by name or friend code, and the element for its results.
 */
export function searchField(social: SocialWindow): HTMLElement[] {
  let newest = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const results = el('div', { class: 'soc-results', 'aria-live': 'polite' });
  const showText = (text: string) => results.replaceChildren(el('p', { class: 'soc-wait' }, text));

  const search = async () => {
    const text = input.value.trim();
    // Counted before the length check, so clearing the field also outdates a request under way: if
    // search 3 is pending, clearing makes `newest` 4 and reply 3 is dropped.
    const mine = ++newest;
    // A code may have a single digit, but a name needs two characters. They are counted as code
    // points, so a simple emoji counts as one.
    if (!/^#?\d+$/.test(text) && Array.from(text).length < 2) {
      results.replaceChildren();
      return;
    }
    try {
      const players = await find(text);
      if (mine !== newest) return;
      if (players.length) results.replaceChildren(...players.map(player => row(player, social)));
      else
        showText(
          `Niciun jucător cu numele „${text}”. Verifică scrierea sau cere-i codul de prieten.`,
        );
    } catch (error) {
      if (mine !== newest) return;
      const { message } = error as Error;
      // Depends on the exact text of the error; if that text changes, the player sees it
      // unaltered.
      showText(
        message === 'Jucător inexistent.' ? 'Nu există niciun jucător cu acest cod.' : message,
      );
    }
  };

  const input = el('input', {
    class: 'input',
    type: 'search',
    maxlength: 24,
    placeholder: 'Numele sau codul prietenului',
    'aria-label': 'Numele sau codul prietenului',
    autocomplete: 'off',
  });
  input.addEventListener('input', () => {
    clearTimeout(timer);
    // An empty field, or one with only spaces, skips the pause so that old results disappear
    // immediately.
    if (input.value.trim()) timer = setTimeout(search, PAUSE_MS);
    else void search();
  });
  const form = el('form', { class: 'soc-search' }, icon('search'), input);
  form.addEventListener('submit', event => {
    event.preventDefault();
    // Otherwise the pending timer would search for the same text again.
    clearTimeout(timer);
    void search();
  });
  return [form, results];
}

function row(player: PublicPlayer, social: SocialWindow): HTMLElement {
  const { id, name, level, online, me, friend } = player;
  return el(
    'div',
    { class: 'row' },
    avatar(name, id, online ? 'online' : ''),
    el(
      'div',
      { class: 'text' },
      nameOf(name),
      el('span', { class: 'soc-is' }, `nivel ${level} · cod ${id}`),
    ),
    me ? el('span', {}, 'acesta ești tu') : friend ? friends() : addButton(id, social),
  );
}

const friends = (): HTMLElement => el('span', { class: 'soc-good' }, '✓ prieteni');

function addButton(id: number, social: SocialWindow): HTMLElement {
  const button = el(
    'button',
    { type: 'button', class: 'button small gold' },
    icon('star-fill'),
    'ADAUGĂ',
  );
  // Disabled during the request to prevent a second one; on success the label "prieteni" takes the
  // button's place.
  button.addEventListener('click', async () => {
    button.disabled = true;
    try {
      await addFriend(id);
      button.replaceWith(friends());
      social.note('Prieten adăugat. Îl găsești în PRIETENI.');
    } catch (error) {
      button.disabled = false;
      social.note((error as Error).message, true);
    }
  });
  return button;
}
