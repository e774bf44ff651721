import type { io, Socket } from 'socket.io-client';
import { RETRY_MS } from './retry.ts';

/** Some networks block WebSocket connections; the client then uses HTTP long polling. */
const TRANSPORTS = { transports: ['websocket', 'polling'], tryAllTransports: true };

/**
 * Opens a realtime connection for as long as the page is open. The client library reconnects by
 * itself, except if the server refused or closed the connection; this function retries then, too.
 */
export function openSocket(client: typeof io, address: string, token: () => string | null): Socket {
  const socket = client(address, { auth: { token: token() }, ...TRANSPORTS });
  const connect = (): void => {
    // The player has another session after changing the password.
    socket.auth = { token: token() };
    socket.connect();
  };
  const again = (): void => {
    if (!socket.active) setTimeout(connect, RETRY_MS);
  };
  socket.on('connect_error', again);
  socket.on('disconnect', again);
  return socket;
}
