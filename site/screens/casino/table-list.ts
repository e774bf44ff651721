import { byId, el, need } from '../../base/dom.ts';
import { coverWhileShown } from '../../base/inert.ts';
import { scope } from '../../base/scope.ts';
import { setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCredit } from '../tables/credit.ts';
import type { CasinoNet, TableList } from './net.ts';

/** What every table tells of itself in the list. */
export interface AnyLine {
  id: string;
  name: string;
  running: boolean;
  people: { uid: string | number; name: string }[];
}

/** What a game's tables look like in the list. */
export interface ListFace<Line> {
  /** Said instead of the tables while the game is switched off. */
  closed: string;
  /** The line at the foot. */
  note: string;
  /** What stands there in demo mode. */
  demoNote?: string;
  /** Which of the namespace's tables belong to this page; all when absent. */
  mine?(line: Line): boolean;
  title?(line: Line): string;
  /** What one plays for, and what the figure means. */
  stakes(line: Line): [sum: string, meaning: string];
  /** Further lines above the button. */
  facts(line: Line): (Node | false)[];
  /** Adds what only some tables of the game have. */
  dress?(card: HTMLElement, line: Line): void;
  /** The list has just been drawn. */
  drawn?(): void;
}

interface Options<Line> {
  net: Pick<CasinoNet<unknown, Line>, 'lobby' | 'on'>;
  face: ListFace<Line>;
  atTable(): boolean;
  /** The player chose a table; who sits somewhere always gets back there. */
  choose(id: string, seatedAt: string | null): void;
  home(): void;
}

/** The window that lists a game's tables. */
export function tableList<Line extends AnyLine>({
  net,
  face,
  atTable,
  choose,
  home,
}: Options<Line>) {
  const overlay = need('lobby');
  coverWhileShown(overlay);
  let held: TableList<Line> | undefined;
  let friends: ReadonlySet<number> = new Set();
  /** The player has seen the list, or why there is none. */
  let told = false;

  const card = (line: Line, seatedAt: string | null): HTMLElement => {
    const people = line.people.map(({ uid, name }) => ({ uid: Number(uid), name }));
    const known = people.some(({ uid }) => friends.has(uid));
    const mine = seatedAt === line.id;
    const who = el('p', { class: 'people', 'data-noi18n': true });
    who.innerHTML = VeskProfile.peopleHTML(people, friends);
    const [sum, meaning] = face.stakes(line);
    const card = el(
      'article',
      { class: `tcard pane${known ? ' hasfr' : ''}${mine ? ' mine' : ''}` },
      line.running && el('span', { class: 'tag good live' }, 'LIVE'),
      el('h3', { class: 'title' }, face.title?.(line) ?? line.name),
      who,
      el('b', { class: 'amount' }, sum),
      el('small', { class: 'label' }, meaning),
      ...face.facts(line),
      el(
        'button',
        {
          type: 'button',
          class: 'button gold',
          dataset: { t: line.id },
          onclick: () => choose(line.id, held?.seatedAt ?? null),
        },
        mine ? 'ÎNAPOI LA MASĂ' : seatedAt ? 'PRIVEȘTE' : 'JOACĂ',
      ),
    );
    face.dress?.(card, line);
    return card;
  };

  const draw = (): void => {
    if (!held) return;
    // A button replaced between press and release would lose the click.
    if (need('tables').matches(':active')) return void setTimeout(draw, 200);
    const { tables, seatedAt, enabled } = held;
    const shown = face.mine ? tables.filter(face.mine) : tables;
    const cards = () => shown.map(line => card(line, seatedAt));
    const off = el('p', { class: 'off' }, face.closed);
    need('tables').replaceChildren(...(enabled === false ? [off] : cards()));
    const { note, demoNote = 'Mod demo: joci singur, pe acest dispozitiv.' } = face;
    setText(need('lnote'), VeskProfile.mode === 'remote' ? note : demoNote);
    need('lobbyClose').hidden = !atTable();
    face.drawn?.();
  };

  const fill = (list: TableList<Line>): void => {
    held = list;
    VeskProfile.get().credit = list.credit;
    showCredit();
    draw();
  };

  const hide = (): void => {
    overlay.hidden = true;
  };

  net.on('lobby', ({ tables }) => {
    if (!held) return;
    held = { ...held, tables };
    if (!overlay.hidden) draw();
  });
  // What an open list says is from before the line was lost.
  net.on('online', async online => {
    if (!online || !told) return;
    const reply = await ask();
    if (reply.ok && !overlay.hidden) fill(reply);
  });
  need('lobbyClose').addEventListener('click', hide);
  need('lobbyHome').addEventListener('click', home);

  const ask = async () => {
    const [reply, known] = await Promise.all([net.lobby(), VeskProfile.friendSet()]);
    friends = known;
    return reply;
  };

  return {
    ask,
    /** `known`: the list as it has just been read. */
    async show(known?: Awaited<ReturnType<typeof ask>>): Promise<void> {
      const reply = known ?? (await ask());
      told = true;
      overlay.hidden = false;
      if (!reply.ok) {
        setText(need('lnote'), reply.error || 'Nu mă pot conecta la server.');
        return;
      }
      fill(reply);
      const ad = byId('adLobby');
      if (ad) scope.VeskAds?.banner(ad);
    },
    hide,
  };
}
