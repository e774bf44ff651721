import type { Namespace, Socket } from 'socket.io';
import { connectionData } from '../web/connections.ts';
import type { GameNamespace } from './namespace.ts';

const PAUSE_MS = 300;

/** Sends changes of a namespace's table list to the pages that show it. */
export function openTableList(sockets: Namespace, namespace: () => GameNamespace) {
  /** The pages that show the list, each with the last list that it received, as JSON. */
  const showing = new Map<Socket, string>();
  let isScheduled = false;

  function push(): void {
    isScheduled = false;
    if (showing.size === 0) return;
    const tables = namespace().listRows?.() ?? [];
    const common = JSON.stringify(tables);
    const others: string[] = [];
    for (const [socket, lastList] of showing) {
      const own = namespace().ownListRows?.(connectionData(socket).player.id) ?? [];
      const list = own.length > 0 ? common + JSON.stringify(own) : common;
      if (lastList === list) continue;
      showing.set(socket, list);
      if (own.length > 0) socket.emit('lobby', { tables: [...tables, ...own] });
      else others.push(socket.id);
    }
    if (others.length > 0) sockets.to(others).emit('lobby', { tables });
  }

  return {
    /** Returns the table list as this player sees it. */
    read: (player: number): object[] => [
      ...(namespace().listRows?.() ?? []),
      ...(namespace().ownListRows?.(player) ?? []),
    ],
    show: (socket: Socket): void => void showing.set(socket, ''),
    hide: (socket: Socket): void => void showing.delete(socket),
    changed(): void {
      if (!isScheduled) setTimeout(push, PAUSE_MS).unref();
      isScheduled = true;
    },
  };
}
