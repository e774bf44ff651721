import type { io, Socket } from 'socket.io-client';
import { RETRY_MS } from './retry.ts';

/** Some networks block WebSocket connections; the client then uses HTTP long polling. */
const TRANSPORTS = { transports: ['websocket', 'polling'], tryAllTransports: true };

/**
 * Opens a realtime connection that lasts until the page closes it. The client library reconnects by
 * itself, except if the server refused or closed the connection; this function retries then, too.
 */
export function openSocket(client: typeof io, address: string, token: () => string | null): Socket {
  // Read at each connection, because changing the password opens a new session.
  const auth = (send: (data: object) => void): void => send({ token: token() });
  const socket = client(address, { auth, ...TRANSPORTS });
  const again = (reason: unknown): void => {
    const isClosedByPage = reason === 'io client disconnect';
    if (!socket.active && !isClosedByPage) setTimeout(() => socket.connect(), RETRY_MS);
  };
  socket.on('connect_error', again);
  socket.on('disconnect', again);
  return socket;
}
