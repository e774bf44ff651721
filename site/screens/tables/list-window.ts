import './list-window.css';
import { byId, el, need } from '../../base/dom.ts';
import { makeInertWhileShown } from '../../base/inert.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
import { scope } from '../../base/scope.ts';
import { setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { Answer, TableId } from './connection.ts';
import { showCredit } from './credit.ts';
import type { Emitter } from './emitter.ts';

/** The tables of a game, as listed by the game server or by the demo mode. */
export interface TableList<Row> {
  tables: Row[];
  /** The table where the player has a seat. */
  seatedAt: TableId | null;
  credit?: number;
  /** False while the game is switched off in the settings. */
  enabled?: boolean;
}

/**
 * Returns attributes that name a table's button after the table, for screen readers. The title of
 * the table's card needs the id `name-…`.
 */
export const namedBy = (table: TableId) => ({
  id: `go-${table}`,
  'aria-labelledby': `go-${table} name-${table}`,
});

/** Shows the cards in this order, without touching those that are already at the right position. */
function show(tables: HTMLElement, cards: Element[]): void {
  const kept = new Set(cards);
  for (const card of [...tables.children]) if (!kept.has(card)) card.remove();
  cards.forEach((card, i) => {
    if (tables.children[i] !== card) tables.insertBefore(card, tables.children[i] ?? null);
  });
}

interface ListOptions<Row, List extends TableList<Row>> {
  on: Emitter<{ online: boolean; lobby: { tables: Row[] } }>['on'];
  read(): Promise<Answer<List>>;
  /**
   * Reads the list of friends. The tables are shown without waiting for it, and redrawn afterwards.
   */
  friends(): Promise<unknown>;
  /** Returns the cards of all tables. Cards without changes can be the same elements as before. */
  cards(list: List): HTMLElement[];
  /** Message shown instead of the tables while the game is switched off. */
  closed: string;
  /** The note below the tables, and the one that replaces it in demo mode. */
  note: string;
  demoNote: string;
  /** Selector of the elements that stay usable while the list is open. */
  free?: string;
  /** Called each time the list has been drawn. */
  drawn?(): void;
  /** Whether the page shows a table behind the list, to which the player can return. */
  atTable(): boolean;
  /**
   * Called when the open list has been read again and the page shows no table, because the player
   * may still have a seat at one.
   */
  toSeat(list: List): unknown;
}

/** Creates the window that lists a game's tables. */
export function listWindow<Row, List extends TableList<Row>>(options: ListOptions<Row, List>) {
  const overlay = need('lobby');
  const tables = need('tables');
  makeInertWhileShown(overlay, options.free);
  let held: List | undefined;
  /** Whether the player has already seen the list or an error message. */
  let hasAnswered = false;

  /**
   * Shows the note below the tables. On phones, some lists hide it unless it is an error message
   * (`refusal`).
   */
  const write = (note: string, refusal = false): void => {
    setText(need('lnote'), note);
    need('lnote').classList.toggle('refusal', refusal);
  };

  const draw = (): void => {
    if (!held) return;
    // Replacing a button while it is pressed would lose the click, so the list is redrawn later.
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

  /**
   * Counts how often the list was closed. If that happens while the list is loading, it isn't
   * opened any more, because it would cover the player's table.
   */
  let timesClosed = 0;
  const hide = (): void => {
    timesClosed++;
    overlay.hidden = true;
  };

  options.on('lobby', ({ tables }) => {
    if (!held) return;
    held = { ...held, tables };
    if (!overlay.hidden) draw();
  });
  const readAgain = async (): Promise<void> => {
    if (!hasAnswered || overlay.hidden) return;
    const apart = !options.atTable();
    const reply = await options.read();
    if (!reply.ok || overlay.hidden) return;
    fill(reply);
    if (apart) options.toSeat(reply);
  };
  // After reconnecting, the open list is outdated.
  options.on('online', online => {
    if (online) void readAgain();
  });
  // The settings may have switched the game on or off.
  VeskProfile.on('settings', readAgain);
  // After the player has left a table, the list opens by itself. A press right after that was meant
  // for something else and must not take a seat.
  const opening = followAction();
  const ignoreEarly = (event: Event): void => {
    if (!opening.isNoticed(event.timeStamp)) event.stopPropagation();
  };
  tables.addEventListener('click', ignoreEarly, { capture: true });
  need('lobbyClose').addEventListener('click', hide);

  return {
    /** Opens the list. `known` is the reply of a request that has just been made. */
    async show(known?: Answer<List>): Promise<void> {
      const friends = options.friends();
      const before = timesClosed;
      const reply = known ?? (await options.read());
      if (timesClosed !== before) return;
      const opensAgain = timesClosed > 0 && overlay.hidden;
      hasAnswered = true;
      overlay.hidden = false;
      if (!reply.ok) return write(reply.error || 'Nu mă pot conecta la server.', true);
      fill(reply);
      if (opensAgain) opening.pause(REACTION_MS);
      void friends.then(() => !overlay.hidden && draw());
      const ad = byId('adLobby');
      if (ad) scope.VeskAds?.banner(ad);
    },
    hide,
  };
}
