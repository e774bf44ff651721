import type { Server } from 'node:http';
import type { Socket } from 'node:net';
import type { Proxies } from './address.ts';

/** Enough for a school behind one address. */
const MOST_CONNECTIONS = 500;

/** One address may not take all connections that the machine can hold. */
export function limitConnections(server: Server, proxies: Pick<Proxies, 'isOne'>): void {
  const open = new Map<string, number>();
  server.on('connection', (socket: Socket) => {
    const { remoteAddress: address = '' } = socket;
    // A proxy speaks for everybody.
    if (proxies.isOne(address)) return;
    const count = open.get(address) ?? 0;
    if (count >= MOST_CONNECTIONS) return void socket.destroy();
    open.set(address, count + 1);
    socket.on('close', () => {
      const left = (open.get(address) ?? 1) - 1;
      if (left > 0) open.set(address, left);
      else open.delete(address);
    });
  });
}
