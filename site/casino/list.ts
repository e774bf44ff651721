import { VeskProfile } from '../account/profile.ts';
import { byId, el, need } from '../base/dom.ts';
import { scope } from '../base/scope.ts';
import { fmt, setText } from '../base/text.ts';
import type { CasinoNet, TableList } from './net.ts';

/** What every casino table tells of itself in the list. */
export interface CasinoLine {
  id: string;
  name: string;
  minBet: number;
  maxBet: number;
  players: number;
  running: boolean;
  people: { uid: string | number; name: string }[];
}

interface Options<Line extends CasinoLine> {
  net: Pick<CasinoNet<unknown, Line>, 'lobby' | 'on'>;
  /** Said instead of the tables while the game is switched off. */
  closed: string;
  note(): string;
  mine(line: Line): boolean;
  /** What the last rounds brought. */
  last(line: Line): Node;
  atTable(): boolean;
  /** Opens the table, or the one where the player sits. */
  choose(id: string, seatedAt: string | null): void;
  home(): void;
}

/** The overlay that lists the tables of a betting game. */
export function casinoList<Line extends CasinoLine>(options: Options<Line>) {
  const { net, choose } = options;
  const overlay = need('lobby');
  let held: TableList<Line> | undefined;
  let friends: ReadonlySet<number> = new Set();

  const card = (line: Line, seatedAt: string | null): HTMLElement => {
    const people = line.people.map(({ uid, name }) => ({ uid: Number(uid), name }));
    const known = people.filter(({ uid }) => friends.has(uid));
    const mine = seatedAt === line.id;
    const label = mine ? 'ÎNAPOI LA MASĂ' : seatedAt ? 'PRIVEȘTE' : 'JOACĂ';
    const who = el('p', { class: 'people', 'data-noi18n': true });
    who.innerHTML = VeskProfile.peopleHTML(people, friends);
    return el(
      'article',
      { class: `tcard pane${known.length > 0 ? ' hasfr' : ''}${mine ? ' mine' : ''}` },
      line.running && el('span', { class: 'tag good live' }, 'LIVE'),
      el('h3', { class: 'title' }, line.name),
      who,
      el('b', { class: 'amount' }, `${fmt(line.minBet)} – ${fmt(line.maxBet)}`),
      el('small', { class: 'label' }, 'PARIU PE RUNDĂ'),
      el('p', {}, `${line.players} ${line.players === 1 ? 'jucător' : 'jucători'} la masă`),
      options.last(line),
      el(
        'button',
        {
          type: 'button',
          class: 'button gold',
          dataset: { t: line.id },
          onclick: () => choose(line.id, held?.seatedAt ?? null),
        },
        label,
      ),
    );
  };

  const draw = (): void => {
    if (!held) return;
    const { tables, seatedAt, enabled } = held;
    const cards = () => tables.filter(options.mine).map(line => card(line, seatedAt));
    const off = el('p', { class: 'off' }, options.closed);
    need('tables').replaceChildren(...(enabled === false ? [off] : cards()));
    setText(need('lnote'), options.note());
    need('lobbyClose').hidden = !options.atTable();
  };

  net.on('lobby', ({ tables }) => {
    if (!held) return;
    held = { ...held, tables };
    if (!overlay.hidden) draw();
  });
  need('lobbyClose').addEventListener('click', () => hide());
  need('lobbyHome').addEventListener('click', options.home);

  function hide(): void {
    overlay.hidden = true;
  }

  return {
    async show(): Promise<void> {
      friends = await VeskProfile.friendSet();
      const reply = await net.lobby();
      overlay.hidden = false;
      if (!reply.ok) {
        setText(need('lnote'), reply.error || 'Nu mă pot conecta la server.');
        return;
      }
      held = reply;
      draw();
      const ad = byId('adLobby');
      if (ad) scope.VeskAds?.banner(ad);
    },
    hide,
  };
}
