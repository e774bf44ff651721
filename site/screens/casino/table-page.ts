import { gameHref } from '../../base/addresses.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { scope } from '../../base/scope.ts';
import { setText, translated } from '../../base/text.ts';
import { toastUntilBack } from '../../base/toast.ts';
import { soundSwitch } from '../../player/sound-switch.ts';
import { rulesWindow } from '../house/top-bar.ts';
import { readTables, tableInAddress } from '../tables/arrival.ts';
import { joinChat } from '../tables/chat.ts';
import { watchConnection } from '../tables/connection-message.ts';
import { followCredit } from '../tables/credit.ts';
import { setCurrentTable } from '../tables/current-table.ts';
import { showDisconnectedPlayers } from '../tables/disconnected-players.ts';
import '../tables/links.ts';
import { type LeavingWords, leaving } from './leaving.ts';
import type { CasinoNet } from './net.ts';
import { say, showRefusal } from './net.ts';
import { type AnyRow, type ListContent, tableList } from './table-list.ts';

interface AnyView {
  id: string;
  name: string;
  round: number;
  /** Whether the player has a seat, or the number of that seat; −1 means no seat. */
  you: boolean | number;
  /** Names of the players at the table who are disconnected. */
  away?: string[];
  ev: { t: string }[];
}

export interface TablePageOptions<View extends AnyView, Row> {
  net: CasinoNet<View, Row>;
  face: ListContent<Row>;
  words: LeavingWords & {
    /** Message after the player has taken a seat. */
    welcome: string;
    /**
     * Message for an invited player at tables where players choose their seat. Without it, an
     * invitation takes any free seat.
     */
    chooseSeat?: string;
  };
  /** Delays new states of the table, for example until a film of the dealer has ended. */
  filter?(view: View, apply: (view: View) => void, current: () => View | undefined): void;
  /** Draws the table's state; its events only add sounds and animations. */
  show(view: View): void;
  /**
   * Returns whether the player still has to make decisions about a stake in this round. Leaving the
   * table then needs a confirmation.
   */
  playing?(view: View): boolean;
  /** Returns the page on which a table is played, if several pages share the same tables. */
  pageOf?(row: Row): string | undefined;
  /** Returns the stage position of a player's chat bubble. */
  bubbleAt?(pid: unknown, view: View): [x: number, y: number] | undefined;
}

const isSeated = ({ you }: Pick<AnyView, 'you'>): boolean => you !== false && you !== -1;

/**
 * Starts everything around a casino table: table list, taking and leaving a seat, reconnecting,
 * chat and credit. Call it once, after the player's profile has loaded.
 */
export function casinoTablePage<View extends AnyView, Row extends AnyRow>(
  options: TablePageOptions<View, Row>,
) {
  const { net, words } = options;
  let V: View | undefined;
  /** The newest state from the server. If the page delays states, it isn't shown yet. */
  let newest: View | undefined;
  const seated = (): boolean => V !== undefined && isSeated(V);

  function follow(view: View): void {
    V = view;
    setCurrentTable(view.id);
    setText(need('tName'), translated(view.name).toLocaleUpperCase('ro'));
    need('seatCtl').hidden = !seated();
    options.show(view);
    showDisconnectedPlayers(view.away);
  }

  /** Shows the state from a reply at once. */
  function open(view: View): void {
    newest = view;
    follow(view);
  }

  async function watch(id: string): Promise<boolean> {
    const reply = await net.watch(id);
    if (reply.ok) {
      list.hide();
      open(reply.state);
    } else showRefusal(reply);
    return reply.ok;
  }

  async function sit(id: string, seat?: number): Promise<void> {
    const reply = await net.sit(id, seat);
    if (!reply.ok) return showRefusal(reply);
    list.hide();
    if (reply.state) open(reply.state);
    say(words.welcome);
  }

  async function choose(id: string, seatedAt: string | null): Promise<void> {
    if (seatedAt !== null) await watch(seatedAt);
    // Where players choose their seat, the table is shown first, so that it is visible even if its
    // last seat has just been taken.
    else if (!words.chooseSeat || (await watch(id))) await sit(id);
  }

  /**
   * Opens the table where the player has a seat, the table named in the address, or the table list.
   */
  async function openFirstTable(): Promise<void> {
    const asked = await tableInAddress();
    const reply = await readTables(list.read, list.show);
    // The player may have chosen a table in the open list meanwhile.
    if (V) return;
    const held = reply.tables.find(({ id }) => id === reply.seatedAt);
    const page = held && options.pageOf?.(held);
    if (page) return location.replace(gameHref(page) + location.search);

    if (held) await watch(held.id);
    else if (asked && !words.chooseSeat) await sit(asked);
    else if (asked && (await watch(asked))) say(words.chooseSeat ?? '');
    // If a table was requested but couldn't be opened, the list may have changed and is read again.
    if (!V) await list.show(held || asked ? undefined : reply);
  }

  const waysOut = leaving({
    net,
    at: () =>
      newest && {
        ...newest,
        joined: isSeated(newest),
        playing: options.playing?.(newest) ?? false,
      },
    shown: () => V && { id: V.id, round: V.round },
    words,
    showTables: () => void list.show(),
  });
  const list = tableList<Row>({
    net,
    face: options.face,
    atTable: () => V !== undefined,
    choose: (id, seatedAt) => void choose(id, seatedAt),
  });

  let hadSeat = false;
  watchConnection(net.on);
  net.on('online', online => {
    if (!online) hadSeat ||= seated();
  });
  const show = (view: View): void => {
    follow(view);
    // A player who lost the seat while disconnected got no notification and can't bet any more, so
    // the table list opens.
    if (hadSeat && !seated()) void list.show();
    hadSeat = false;
  };
  net.on('state', view => {
    newest = view;
    if (options.filter) options.filter(view, show, () => V);
    else show(view);
  });
  net.on('gone', error => {
    hadSeat = false;
    V = undefined;
    newest = undefined;
    showRefusal({ error });
    void list.show();
  });
  net.on('seated', ({ id }) => void watch(id));
  net.on('queueMsg', ({ text }) => toastUntilBack(text));

  need('btnLobby').addEventListener('click', () => void list.show());
  fitLine(need('tName'));
  soundSwitch();
  rulesWindow();
  followCredit();
  joinChat({
    stage: need('stage'),
    net,
    bubbleAt: pid => V && options.bubbleAt?.(pid, V),
  });
  scope.VeskTables = {
    goTo: id => choose(String(id), newest && isSeated(newest) ? String(id) : null),
    ...waysOut,
  };
  void openFirstTable();
  return { sit, seated };
}
