import type { Namespace, Socket } from 'socket.io';
import { visitOf } from '../web/connections.ts';
import type { Space } from './space.ts';

const PAUSE_MS = 300;

/** Sends changes of a namespace's table list to the pages that show it. */
export function openTableList(space: Namespace, host: () => Space) {
  /** The pages that show the list, each with the last list that it received, as JSON. */
  const showing = new Map<Socket, string>();
  let due = false;

  function push(): void {
    due = false;
    if (showing.size === 0) return;
    const tables = host().lines?.() ?? [];
    const common = JSON.stringify(tables);
    const others: string[] = [];
    for (const [socket, told] of showing) {
      const own = host().ownLines?.(visitOf(socket).player.id) ?? [];
      const list = own.length > 0 ? common + JSON.stringify(own) : common;
      if (told === list) continue;
      showing.set(socket, list);
      if (own.length > 0) socket.emit('lobby', { tables: [...tables, ...own] });
      else others.push(socket.id);
    }
    if (others.length > 0) space.to(others).emit('lobby', { tables });
  }

  return {
    /** Returns the table list as this player sees it. */
    read: (player: number): object[] => [
      ...(host().lines?.() ?? []),
      ...(host().ownLines?.(player) ?? []),
    ],
    show: (socket: Socket): void => void showing.set(socket, ''),
    hide: (socket: Socket): void => void showing.delete(socket),
    changed(): void {
      if (!due) setTimeout(push, PAUSE_MS).unref();
      due = true;
    },
  };
}
