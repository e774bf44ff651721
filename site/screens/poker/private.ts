import { tableName } from './table-name.ts';
import './private.css';
import { el, need } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { displayName, setText, translated } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { ask } from '../tables/question.ts';
import type { BuyTable } from './buy-in.ts';
import type { PokerNet, PokerRow, PokerState, PrivateRequests } from './net.ts';
import { invitations, privateTableWindow } from './private-manage.ts';
import { createWindow } from './private-new.ts';

// Private tables for friends: their cards in the table list, the badge shown at the table, and the
// windows to create and manage them.

/** Sends a request about private tables. In demo mode, it always returns an error. */
export type AskPrivate = NonNullable<PokerNet['priv']>;

interface PrivateOptions {
  net: PokerNet;
  /** Shows a table; returns an error message if the server refuses. */
  open(id: string): Promise<string | undefined>;
  buyIn(table: BuyTable): void;
  /** Clears the shown table after its owner has removed the player. */
  drop(): void;
  openList(): void;
}

const NO_SERVER = 'Mesele private merg doar cu cont, pe server (nu în modul demo).';

export function privateTables({ net, open, buyIn, drop, openList }: PrivateOptions) {
  const request: AskPrivate = async (name, data) =>
    net.priv ? net.priv(name, data) : { ok: false, error: NO_SERVER };
  const manage = privateTableWindow(request);
  const create = createWindow(request, async (reply: PrivateRequests['privCreate'][1]) => {
    await open(reply.id);
    const { invited } = reply;
    const sent = `Masa e gata! Am trimis ${invitations(invited)}.`;
    toast(invited > 0 ? sent : 'Masa e gata! Invită-ți prietenii.', 3500);
    buyIn({ ...reply.table, priv: true });
  });

  const title = el('b', {});
  const under = el('small', { 'data-noi18n': true });
  const badge = el(
    'button',
    { type: 'button', id: 'pvBtn', hidden: true },
    icon('lock'),
    title,
    under,
  );
  let shown = '';
  badge.addEventListener('click', () => void manage(shown));
  need('stage').append(badge);

  const createButton = el(
    'button',
    { type: 'button', id: 'pvNewBtn', class: 'button violet' },
    icon('lock'),
    '+ MASĂ PRIVATĂ',
  );
  createButton.addEventListener('click', () => {
    if (VeskProfile.mode === 'remote') return void create();
    ask('MASĂ PRIVATĂ', 'Mesele private merg doar cu cont, pe server.', [['OK']]);
  });

  net.on('privKicked', ({ name }) => {
    toast(`Ai fost scos de la masa privată „${name}”.`, 3500);
    drop();
    openList();
  });

  return {
    /** Adds the lock, the owner and the number of guests to a private table's card in the list. */
    decorate(card: HTMLElement, row: PokerRow): void {
      const { id, priv, mine, owner, invitedN = 0 } = row;
      if (!priv) return;
      card.classList.add('priv');
      // The quick-seat function only chooses a private table if it has the class `mine`.
      card.classList.toggle('mine', mine || card.matches('.mine'));
      const guests = ` · ${invitedN} ${invitedN === 1 ? 'invitat' : 'invitați'}`;
      const whose = mine
        ? el('span', {}, 'masa ta')
        : el('span', {}, 'de la ', el('span', { 'data-noi18n': true }, owner));
      card.prepend(el('span', { class: 'tag locked' }, icon('lock'), 'PRIVATĂ'));
      const title = card.querySelector('.title');
      title?.setAttribute('data-noi18n', '');
      setText(title, tableName(row));
      title?.after(el('p', { class: 'whose' }, whose, el('span', {}, guests)));
      if (!mine) return;
      const style = 'button alt';
      card.append(
        el(
          'button',
          { type: 'button', class: style, onClick: () => void manage(id) },
          'GESTIONEAZĂ',
        ),
      );
    },
    offer(on: boolean): void {
      if (!createButton.isConnected) need('lobbyHome').after(createButton);
      createButton.hidden = !on;
    },
    /** Shows at a private table who owns it. */
    show({ id, priv }: PokerState): void {
      badge.hidden = !priv;
      if (!priv) return;
      shown = id;
      setText(title, priv.mine ? 'MASA TA PRIVATĂ' : 'MASĂ PRIVATĂ');
      const owner = displayName(priv.ownerName).toLocaleUpperCase('ro');
      const from = `${translated('DE LA')} ${owner}`;
      setText(under, priv.mine ? translated('INVITĂ · GESTIONEAZĂ') : from);
    },
  };
}
