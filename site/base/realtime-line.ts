import type { io, Socket } from 'socket.io-client';
import { RETRY_MS } from './retry.ts';

/** Some networks let no realtime line through: there the same comes by calls. */
const TRANSPORTS = { transports: ['websocket', 'polling'], tryAllTransports: true };

/**
 * Opens a line that is there as long as the page. The client itself looks for a lost one, but gives
 * up where the game server refused it or ended it: a moment later it may have room again.
 */
export function openSocket(client: typeof io, address: string, token: string | null): Socket {
  const socket = client(address, { auth: { token }, ...TRANSPORTS });
  const again = (): void => {
    if (!socket.active) setTimeout(() => socket.connect(), RETRY_MS);
  };
  socket.on('connect_error', again);
  socket.on('disconnect', again);
  return socket;
}
