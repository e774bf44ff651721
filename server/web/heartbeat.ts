import type { IncomingMessage } from 'node:http';

// Heartbeat of realtime connections: detects connections that have stalled.

/**
 * The server pings each page at this interval, and disconnects it if no answer arrives within the
 * timeout.
 */
export const HEARTBEAT = { pingInterval: 5000, pingTimeout: 7000 };
/**
 * When the server disconnects a page that doesn't answer, the page has been unreachable for about
 * this long.
 */
export const SILENT_MS = HEARTBEAT.pingTimeout + HEARTBEAT.pingInterval / 2;

/**
 * A connection without any packet for this long has stalled. If it were only slow, answers to the
 * pings would still arrive more often.
 */
const STALLED_MS = HEARTBEAT.pingInterval + 2000;
/** A longer silence means that the connection was interrupted, not just slow. */
const INTERRUPTED_MS = STALLED_MS + 1000;
/** After an interruption, the player needs up to this long to see what happened meanwhile. */
const RECOVERY_MS = 3000;

/**
 * For each connection: when the last packet arrived (`at`), and when the connection was opened or
 * last recovered from an interruption (`since`).
 */
const lastPackets = new WeakMap<IncomingMessage, { at: number; since: number }>();

/** Records that a packet has arrived. Must be called for every packet. */
export function recordPacket(connection: IncomingMessage): void {
  const at = performance.now();
  const before = lastPackets.get(connection);
  lastPackets.set(connection, {
    at,
    since: before && at - before.at < INTERRUPTED_MS ? before.since : at,
  });
}

/** Returns whether the connection is stalled, or was opened or restored only a moment ago. */
export function isStalled(connection: IncomingMessage): boolean {
  const now = performance.now();
  const { at, since } = lastPackets.get(connection) ?? { at: now, since: 0 };
  return at < now - STALLED_MS || since > now - RECOVERY_MS;
}
