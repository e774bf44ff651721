import './list-window.css';
import { byId, el, need } from '../../base/dom.ts';
import { coverWhileShown } from '../../base/inert.ts';
import { scope } from '../../base/scope.ts';
import { setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import { showCredit } from './credit.ts';
import type { Emitter } from './emitter.ts';

/** A game's tables, as the game server or the page itself lists them. */
export interface TableList<Line> {
  tables: Line[];
  /** Where the player sits. */
  seatedAt: TableId | null;
  credit?: number;
  /** False while the game is switched off. */
  enabled?: boolean;
}

/** A table's button says to those who only hear it which table it means; the card's title has the id. */
export const namedBy = (table: TableId) => ({
  id: `go-${table}`,
  'aria-labelledby': `go-${table} name-${table}`,
});

/** Puts the cards in this order. Those that stand there already stay untouched. */
function show(tables: HTMLElement, cards: Element[]): void {
  const kept = new Set(cards);
  for (const card of [...tables.children]) if (!kept.has(card)) card.remove();
  cards.forEach((card, i) => {
    if (tables.children[i] !== card) tables.insertBefore(card, tables.children[i] ?? null);
  });
}

interface ListOptions<Line, List extends TableList<Line>> {
  on: Emitter<{ online: boolean; lobby: { tables: Line[] } }>['on'];
  read(): Promise<Answer<List>>;
  /** Learns who is a friend. The tables don't wait for it: their cards are marked afterwards. */
  friends(): Promise<unknown>;
  /** The tables' cards; those that have nothing new to say may be the same as before. */
  cards(list: List): HTMLElement[];
  /** Said in their place while the game is switched off. */
  closed: string;
  /** The line at the foot, and what stands there in demo mode. */
  note: string;
  demoNote: string;
  /** What stays within reach above the open list. */
  free?: string;
  /** The list has just been drawn. */
  drawn?(): void;
  /** Whether there is a table to go back to. */
  atTable(): boolean;
  /** The line is back, and there is no table to go back to: the player may still sit at one. */
  toSeat(list: List): unknown;
  home(): void;
}

/** The window that lists a game's tables. */
export function listWindow<Line, List extends TableList<Line>>(options: ListOptions<Line, List>) {
  const overlay = need('lobby');
  const tables = need('tables');
  coverWhileShown(overlay, options.free);
  let held: List | undefined;
  /** The player has seen the list, or why there is none. */
  let told = false;

  /** Phones have room only for what went wrong. */
  const write = (note: string, refusal = false): void => {
    setText(need('lnote'), note);
    need('lnote').classList.toggle('refusal', refusal);
  };

  const draw = (): void => {
    if (!held) return;
    // A button replaced between press and release would lose the click.
    if (tables.matches(':active')) return void setTimeout(draw, 200);
    const off = () => [el('p', { class: 'off' }, options.closed)];
    show(tables, held.enabled === false ? off() : options.cards(held));
    write(VeskProfile.mode === 'remote' ? options.note : options.demoNote);
    need('lobbyClose').hidden = !options.atTable();
    options.drawn?.();
  };

  const fill = (list: List): void => {
    held = list;
    if (list.credit !== undefined) {
      VeskProfile.takeCredit(list.credit);
      showCredit();
    }
    draw();
  };

  /** A table that was reached while the list was still read is not covered by it. */
  let closed = 0;
  const hide = (): void => {
    closed++;
    overlay.hidden = true;
  };

  options.on('lobby', ({ tables }) => {
    if (!held) return;
    held = { ...held, tables };
    if (!overlay.hidden) draw();
  });
  const readAgain = async (): Promise<void> => {
    if (!told || overlay.hidden) return;
    const apart = !options.atTable();
    const reply = await options.read();
    if (!reply.ok || overlay.hidden) return;
    fill(reply);
    if (apart) options.toSeat(reply);
  };
  // What an open list says is from before the line was lost.
  options.on('online', online => {
    if (online) void readAgain();
  });
  // The game may have been switched on or off.
  VeskProfile.on('settings', readAgain);
  need('lobbyClose').addEventListener('click', hide);
  need('lobbyHome').addEventListener('click', options.home);

  return {
    /** `known`: the list as it has just been read. */
    async show(known?: Answer<List>): Promise<void> {
      const friends = options.friends();
      const before = closed;
      const reply = known ?? (await options.read());
      if (closed !== before) return;
      told = true;
      overlay.hidden = false;
      if (!reply.ok) return write(reply.error || 'Nu mă pot conecta la server.', true);
      fill(reply);
      void friends.then(() => !overlay.hidden && draw());
      const ad = byId('adLobby');
      if (ad) scope.VeskAds?.banner(ad);
    },
    hide,
  };
}
