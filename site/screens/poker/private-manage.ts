import { MAX_NAME_LENGTH, maxInvited } from '../../../logic/poker/private-tables.ts';
import type { Friend } from '../../../logic/portal/account.ts';
import { el, need } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { trapFocus } from '../../shell/focus.ts';
import { ask } from '../tables/question.ts';
import { loadFriends } from './friends.ts';
import type { PrivateInfo, PrivateRequests } from './net.ts';
import type { AskPrivate } from './private.ts';
import { friendBox } from './private-new.ts';
import { tableName } from './table-name.ts';
import { SECTION } from './variant.ts';

type Guest = PrivateInfo['invited'][number];
type Managed = PrivateRequests['privInfo'][1] & { id: string };

export const invitations = (count: number): string =>
  `${count} ${count === 1 ? 'invitație' : 'invitații'}`;

const press = (
  label: string,
  style: string,
  run: (button: HTMLButtonElement) => unknown,
  id?: string,
) => {
  const button = el('button', { type: 'button', class: `button ${style}`, id }, label);
  button.addEventListener('click', () => run(button));
  return button;
};

/**
 * Creates the window of a private table: its guests and, for the owner, the settings. Returns a
 * function that opens it.
 */
export function privateTableWindow(request: AskPrivate): (id: string) => Promise<void> {
  const title = el('h2', { id: 'pvMTitle', class: 'title' }, 'MASA PRIVATĂ');
  const sub = el('p', { id: 'pvMSub' });
  const body = el('div', { id: 'pvMBody', class: 'body scroll' });
  const error = el('p', { id: 'pvMErr', class: 'error-text', role: 'alert' });
  const buttons = el('footer', { id: 'pvMBtns' });
  const box = el(
    'div',
    { id: 'pvMng', class: 'overlay', role: 'dialog', 'aria-label': 'Masa privată', hidden: true },
    el(
      'section',
      { class: 'panel private' },
      el('header', { class: 'head' }, icon('lock'), title),
      sub,
      body,
      error,
      buttons,
    ),
  );
  need('modal').before(box); // so that confirmation questions appear above this window

  let table: Managed | undefined;
  let friends: Friend[] = [];
  let release: (() => void) | undefined;

  const close = (): void => {
    box.hidden = true;
    release?.();
    release = undefined;
  };

  /** Sends a request. Returns the response, or shows the error and returns undefined. */
  const act = async <R extends keyof PrivateRequests>(name: R, data: PrivateRequests[R][0]) => {
    const reply = await request(name, data);
    setText(error, reply.ok ? '' : reply.error || 'Eroare.');
    return reply.ok ? reply : undefined;
  };

  const showInfo = (info: PrivateInfo): void => {
    if (table) table.info = info;
    draw();
  };

  const rename = async (field: HTMLInputElement): Promise<void> => {
    const reply = await act('privRename', { name: field.value });
    if (!reply || !table) return;
    table.name = reply.name;
    draw();
    toast('Numele mesei s-a schimbat.');
  };

  const inviteAgain = async (id: number, button: HTMLButtonElement): Promise<void> => {
    button.disabled = true;
    const reply = await act('privInvite', { ids: [id] });
    button.disabled = reply !== undefined;
    button.classList.toggle('done', reply !== undefined);
    setText(button, reply ? '✓ TRIMIS' : 'CHEAMĂ IAR');
  };

  const invite = async (): Promise<void> => {
    const ids = [...body.querySelectorAll<HTMLInputElement>('.friend > :checked')].map(
      ({ value }) => Number(value),
    );
    if (ids.length === 0) return setText(error, 'Bifează prietenii pe care vrei să-i inviți.');
    const reply = await act('privInvite', { ids });
    if (!reply) return;
    showInfo(reply.info);
    toast(`Am trimis ${invitations(reply.added)}.`);
  };

  const closeTable = (): void =>
    ask('ÎNCHIZI MASA?', 'Toți jucătorii se ridică, iar jetoanele lor se întorc în cont.', [
      ['NU', 'ghost'],
      [
        'ÎNCHIDE',
        'gold',
        async () => {
          const reply = await request('privClose', {});
          if (!reply.ok) return toast(reply.error || 'Eroare.', 3000);
          close();
          toast('Masa privată s-a închis.');
        },
      ],
    ]);

  const guestRow = ({ id, name, online, seated }: Guest, mine: boolean): HTMLElement => {
    const remove = async () => {
      const reply = await act('privRemove', { id });
      if (reply) showInfo(reply.info);
    };
    return el(
      'li',
      { class: 'row' },
      el('i', { class: `dot${online || seated ? ' on' : ''}` }),
      el('b', { 'data-noi18n': true }, name),
      el('span', {}, seated ? 'la masă' : online ? 'online' : 'offline'),
      mine && !seated && press('CHEAMĂ IAR', 'alt small', button => inviteAgain(id, button)),
      mine && press('SCOATE', 'danger small', remove),
    );
  };

  const draw = (): void => {
    if (!table) return;
    const { name, seats, sb, bb, minBuy, maxBuy, info } = table;
    const { mine, invited, ownerName } = info;
    const cap = maxInvited(SECTION, seats);
    title.setAttribute('data-noi18n', '');
    setText(title, tableName({ name, priv: true }).toLocaleUpperCase('ro'));
    const terms = `Acces doar pe invitație · ${seats} locuri · blinduri ${sb}/${bb} · intrare ${fmt(minBuy)}–${fmt(maxBuy)}`;
    setText(sub, mine ? terms : `${terms} · masa lui ${ownerName}`);

    const parts: Node[] = [];
    const part = (label: string, ...content: Node[]) =>
      parts.push(el('div', { class: 'line' }, el('b', {}, label), el('div', {}, ...content)));
    if (mine) {
      const field = el('input', {
        id: 'pvRen',
        class: 'input',
        maxlength: MAX_NAME_LENGTH,
        'data-noi18n': true,
      });
      field.value = name;
      field.addEventListener('keydown', ({ key }) => key === 'Enter' && void rename(field));
      part(
        'Numele mesei',
        field,
        press('SALVEAZĂ', 'small', () => rename(field), 'pvRenOk'),
      );
    }
    const nobody = el('p', {}, 'Niciun prieten invitat încă.');
    const guests = el('ul', {}, ...invited.map(guest => guestRow(guest, mine)));
    part(`Invitați (${invited.length}/${cap})`, invited.length > 0 ? guests : nobody);
    if (mine) {
      const others = friends.filter(({ id }) => !invited.some(guest => guest.id === id));
      const none =
        friends.length > 0 ? 'Ai invitat deja toți prietenii.' : 'Nu ai prieteni în listă încă.';
      const grid = el(
        'div',
        { class: 'friends' },
        ...others.map(friend => friendBox(friend, false)),
      );
      part('Invită încă', others.length > 0 ? grid : el('p', {}, none));
    }
    body.replaceChildren(...parts);
    const own = [press('ÎNCHIDE MASA', 'danger', closeTable), press('INVITĂ', '', invite)];
    buttons.replaceChildren(...(mine ? own : []), press('GATA', 'alt', close, 'pvMClose'));
  };

  return async id => {
    const reply = await request('privInfo', { id });
    if (!reply.ok) return toast(reply.error || 'Masa nu mai există.', 3000);
    table = { ...reply, id };
    setText(error, '');
    if (reply.info.mine) friends = await loadFriends();
    release?.();
    box.hidden = false;
    release = trapFocus(box, close);
    draw();
  };
}
