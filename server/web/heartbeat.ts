import type { IncomingMessage } from 'node:http';

// Heartbeat of realtime connections: detects connections that have stalled.

/**
 * The server pings each page at this interval, and disconnects it if no answer arrives within the
 * timeout.
 */
export const HEARTBEAT = { pingInterval: 5000, pingTimeout: 7000 };
/** When a page is disconnected for not answering, it has been gone for about this long. */
export const SILENT_MS = HEARTBEAT.pingTimeout + HEARTBEAT.pingInterval / 2;

/**
 * Without any packet for this long, a connection has stalled. On a slow connection, answers to the
 * pings still arrive more often.
 */
const STUCK_MS = HEARTBEAT.pingInterval + 2000;
/** A longer silence means that the connection was interrupted, not just slow. */
const STOOD_MS = STUCK_MS + 1000;
/** After an interruption, the player needs up to this long to see what happened meanwhile. */
const READ_MS = 3000;

/**
 * For each connection: when the last packet arrived, and since when it has not been interrupted.
 */
const heard = new WeakMap<IncomingMessage, { at: number; since: number }>();

/** Records that a packet has arrived. Must be called for every packet. */
export function hear(line: IncomingMessage): void {
  const at = Date.now();
  const before = heard.get(line);
  heard.set(line, { at, since: before && at - before.at < STOOD_MS ? before.since : at });
}

/** Returns whether the connection is stalled, or was opened or restored only a moment ago. */
export function isStuck(line: IncomingMessage): boolean {
  const now = Date.now();
  const { at, since } = heard.get(line) ?? { at: now, since: 0 };
  return at < now - STUCK_MS || since > now - READ_MS;
}
