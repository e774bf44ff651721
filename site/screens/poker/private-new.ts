import {
  MAX_NAME_LENGTH,
  MIN_SEATS,
  maxInvited,
  maxSeats,
  PRIVATE_LEVELS,
} from '../../../logic/poker/private-tables.ts';
import type { Friend } from '../../../logic/portal/account.ts';
import { el, need } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { fmt, setText, translated } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { trapFocus } from '../../shell/focus.ts';
import { loadFriends } from './friends.ts';
import type { PrivateRequests } from './net.ts';
import type { AskPrivate } from './private.ts';
import { SECTION, TEN } from './variant.ts';

const FEW_FRIENDS =
  'Masa privată e pentru tine și 2–7 prieteni. Bifează cel puțin 2 (sau apasă din nou CREEAZĂ și îi inviți după).';
const ONLINE =
  'Verde = online acum. Invitația ajunge și în Mesaje, deci o văd și cei care intră mai târziu.';
const NO_FRIENDS =
  'Nu ai încă prieteni. Adaugă-i din profilul lor (atinge numele unui jucător → ★ Adaugă la prieteni), apoi îi poți invita.';

/** Returns a checkbox to invite a friend, with a dot that shows whether the friend is online. */
export const friendBox = ({ id, name, online }: Friend, checked: boolean): HTMLLabelElement =>
  el(
    'label',
    { class: 'friend' },
    el('input', { type: 'checkbox', value: id, checked }),
    el('i', { class: `dot${online ? ' on' : ''}` }),
    el('span', { 'data-noi18n': true }, name),
  );

/** Creates the window for a new private table. Returns a function that opens it. */
export function createWindow(
  request: AskPrivate,
  made: (reply: PrivateRequests['privCreate'][1]) => void,
): () => Promise<void> {
  const name = el('input', {
    id: 'pvName',
    class: 'input',
    maxlength: MAX_NAME_LENGTH,
    'data-noi18n': true,
  });
  const seatRow = el('div', {
    id: 'pvSeats',
    class: 'picks',
    role: 'group',
    'aria-label': 'Locuri la masă',
  });
  const levelRow = el('div', {
    id: 'pvLevel',
    class: 'picks',
    role: 'group',
    'aria-label': 'Blinduri',
  });
  const count = el('small', { id: 'pvCnt' });
  const grid = el('div', { id: 'pvFr', class: 'friends scroll' });
  const note = el('p', { id: 'pvFrNote' });
  const error = el('p', { id: 'pvErr', class: 'error-text', role: 'alert' });
  const cancel = el('button', { type: 'button', id: 'pvCancel', class: 'button alt' }, 'ÎNAPOI');
  const go = el('button', { type: 'button', id: 'pvGo', class: 'button gold' }, 'CREEAZĂ MASA');
  const row = (label: string, ...content: Node[]) =>
    el('div', { class: 'line' }, el('b', {}, label), el('div', {}, ...content));
  const invite = row('Invită prieteni', grid, note);
  invite.firstElementChild?.append(count);
  const box = el(
    'div',
    {
      id: 'pvCreate',
      class: 'overlay',
      role: 'dialog',
      'aria-label': 'Masă privată nouă',
      hidden: true,
    },
    el(
      'section',
      { class: 'panel private' },
      el(
        'header',
        { class: 'head' },
        icon('lock'),
        el('h2', { class: 'title' }, 'MASĂ PRIVATĂ NOUĂ'),
      ),
      el(
        'div',
        { class: 'body scroll' },
        el('p', {}, 'Joci doar cu prietenii pe care îi inviți.'),
        row('Numele mesei', name),
        row('Locuri la masă', seatRow),
        row('Blinduri', levelRow),
        invite,
      ),
      error,
      el('footer', {}, cancel, go),
    ),
  );
  need('modal').before(box); // so that confirmation questions appear above this window

  let seats = TEN ? 10 : 6;
  let level = 1;
  let chosen: number[] = [];
  let friends: Friend[] = [];
  let warned = false;
  let release: (() => void) | undefined;
  const cap = () => maxInvited(SECTION, seats);

  const pick = (on: boolean, press: () => void, ...content: (Node | string)[]) =>
    el(
      'button',
      { type: 'button', class: 'tab', 'aria-pressed': String(on), onClick: press },
      ...content,
    );

  const showCount = (): void =>
    count.replaceChildren(`${chosen.length} `, el('span', {}, 'din'), ` ${cap()}`);

  const draw = (): void => {
    const counts = Array.from(
      { length: maxSeats(SECTION) - MIN_SEATS + 1 },
      (_, i) => MIN_SEATS + i,
    );
    seatRow.replaceChildren(
      ...counts.map(n =>
        pick(
          n === seats,
          () => {
            seats = n;
            // A smaller table allows fewer guests. Removes the friends who were chosen last.
            chosen = chosen.slice(0, cap());
            draw();
          },
          String(n),
        ),
      ),
    );
    levelRow.replaceChildren(
      ...PRIVATE_LEVELS.map(({ sb, bb, minBuy, maxBuy }, i) =>
        pick(
          i === level,
          () => {
            level = i;
            draw();
          },
          el('b', {}, `${sb}/${bb}`),
          el('small', {}, `intrare ${fmt(minBuy)}–${fmt(maxBuy)}`),
        ),
      ),
    );
    showCount();
    grid.replaceChildren(...friends.map(friend => friendBox(friend, chosen.includes(friend.id))));
    setText(note, friends.length > 0 ? ONLINE : NO_FRIENDS);
  };

  grid.addEventListener('change', event => {
    const tick = event.target as HTMLInputElement;
    const id = Number(tick.value);
    if (tick.checked && chosen.length >= cap()) {
      tick.checked = false;
      setText(error, `La ${seats} locuri poți invita cel mult ${cap()} prieteni.`);
      return;
    }
    chosen = tick.checked ? [...chosen, id] : chosen.filter(each => each !== id);
    setText(error, '');
    showCount();
  });

  const close = (): void => {
    box.hidden = true;
    release?.();
    release = undefined;
  };
  cancel.addEventListener('click', close);
  go.addEventListener('click', async () => {
    if (chosen.length < 2 && !warned) {
      warned = true;
      setText(error, FEW_FRIENDS);
      return;
    }
    go.disabled = true;
    const reply = await request('privCreate', { name: name.value, seats, level, invite: chosen });
    go.disabled = false;
    if (!reply.ok) return setText(error, reply.error || 'Eroare.');
    close();
    made(reply);
  });

  return async () => {
    setText(error, '');
    name.value = '';
    name.placeholder = translated(`Masa lui ${VeskProfile.get().name || '…'}`);
    chosen = [];
    release?.();
    box.hidden = false;
    release = trapFocus(box, close);
    draw();
    friends = await loadFriends();
    draw();
  };
}
