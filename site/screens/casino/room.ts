import { gameHref } from '../../base/addresses.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { scope } from '../../base/scope.ts';
import { setText, translated } from '../../base/text.ts';
import { soundSwitch } from '../../player/sound-switch.ts';
import { rulesWindow } from '../house/top-bar.ts';
import { invitedTo, readTables } from '../tables/arrival.ts';
import { joinChat } from '../tables/chat.ts';
import { followCredit } from '../tables/credit.ts';
import { nowAt } from '../tables/here.ts';
import { showLostLine } from '../tables/lost-line.ts';
import { tellLost } from '../tables/lost-players.ts';
import { type LeavingWords, leaving } from './leaving.ts';
import type { CasinoNet } from './net.ts';
import { say, sayRefusal } from './net.ts';
import { type AnyLine, type ListFace, tableList } from './table-list.ts';

interface AnyView {
  id: string;
  name: string;
  round: number;
  /** Whether the player sits here, or on which seat; −1: on none. */
  you: boolean | number;
  /** Those at the table whose line is lost. */
  away?: string[];
  ev: { t: string }[];
}

export interface RoomOptions<View extends AnyView, Line> {
  net: CasinoNet<View, Line>;
  face: ListFace<Line>;
  words: LeavingWords & {
    /** Said to whoever has just sat down. */
    welcome: string;
    /** Where seats are chosen: said to whoever comes by an invitation. Elsewhere that takes a seat. */
    choose?: string;
  };
  /** Draws the table. Its events only add sound and movement. */
  show(view: View): void;
  /** Whoever leaves now would give up decisions about a stake. */
  playing?(view: View): boolean;
  /** The page on which that table is played, where several pages share the tables. */
  pageOf?(line: Line): string | undefined;
  /** The stage point where a player's words appear. */
  bubbleAt?(pid: unknown, view: View): [x: number, y: number] | undefined;
}

const isSeated = ({ you }: Pick<AnyView, 'you'>): boolean => you !== false && you !== -1;

/**
 * What surrounds every table of the house: the table list, the way to a seat and back, the lost and
 * found line, chat and credit. Call it once, when the player is known.
 */
export function casinoRoom<View extends AnyView, Line extends AnyLine>(
  options: RoomOptions<View, Line>,
) {
  const { net, words } = options;
  let V: View | undefined;
  const seated = (): boolean => V !== undefined && isSeated(V);

  function follow(view: View): void {
    V = view;
    nowAt(view.id);
    setText(need('tName'), translated(view.name).toLocaleUpperCase('ro'));
    need('seatCtl').hidden = !seated();
    options.show(view);
    tellLost(view.away);
  }

  async function watch(id: string): Promise<boolean> {
    const reply = await net.watch(id);
    if (reply.ok) {
      list.hide();
      follow(reply.state);
    } else sayRefusal(reply);
    return reply.ok;
  }

  async function sit(id: string, seat?: number): Promise<void> {
    const reply = await net.sit(id, seat);
    if (!reply.ok) return sayRefusal(reply);
    list.hide();
    if (reply.state) follow(reply.state);
    say(words.welcome);
  }

  async function choose(id: string, seatedAt: string | null): Promise<void> {
    if (seatedAt !== null) await watch(seatedAt);
    // The table is in sight even when its last seat has just been taken.
    else if (!words.choose || (await watch(id))) await sit(id);
  }

  /** To the player's own table, to the one that the address names, or to the list. */
  async function arrive(): Promise<void> {
    const asked = await invitedTo();
    const reply = await readTables(list.read, list.show);
    // The open list may have led to a table meanwhile.
    if (V) return;
    const held = reply.tables.find(({ id }) => id === reply.seatedAt);
    const page = held && options.pageOf?.(held);
    if (page) return location.replace(gameHref(page) + location.search);

    if (held) await watch(held.id);
    else if (asked && !words.choose) await sit(asked);
    else if (asked && (await watch(asked))) say(words.choose ?? '');
    // A table that could not be opened has changed the list.
    if (!V) await list.show(held || asked ? undefined : reply);
  }

  const { home, mayLeave, leave } = leaving({
    net,
    at: () => V && { ...V, seated: seated(), playing: options.playing?.(V) ?? false },
    words,
    showTables: () => void list.show(),
  });
  const list = tableList<Line>({
    net,
    face: options.face,
    atTable: () => V !== undefined,
    choose: (id, seatedAt) => void choose(id, seatedAt),
    home,
  });

  let hadSeat = false;
  showLostLine(net.on);
  net.on('online', online => {
    if (!online) hadSeat ||= seated();
  });
  net.on('state', view => {
    follow(view);
    // Whoever lost the seat while the line was down was not told, and could not bet any more.
    if (hadSeat && !seated()) void list.show();
    hadSeat = false;
  });
  net.on('gone', error => {
    hadSeat = false;
    V = undefined;
    sayRefusal({ error });
    void list.show();
  });
  net.on('seated', ({ id }) => void watch(id));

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
    goTo: id => choose(String(id), seated() ? String(id) : null),
    mayLeave,
    leave,
  };
  void arrive();
  return { sit, seated };
}
