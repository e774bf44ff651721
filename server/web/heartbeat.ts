import type { IncomingMessage } from 'node:http';

// Heartbeat of realtime connections: what it tells of the page at the other end.

/** Pages are asked so often whether they still hear the server, and have so long to answer. */
export const HEARTBEAT = { pingInterval: 5000, pingTimeout: 7000 };
/** A page that is given up has been gone for about so long. */
export const SILENT_MS = HEARTBEAT.pingTimeout + HEARTBEAT.pingInterval / 2;

/** Longer than between two answers, on a slow line, too. */
const STUCK_MS = HEARTBEAT.pingInterval + 2000;
/** Between two answers on a line that is only slow there is never so long a silence. */
const STOOD_MS = STUCK_MS + 1000;
/** Whoever has had the line back for so long has read what it brought. */
const READ_MS = 3000;

/** When each line last brought anything, and since when it has not stood still. */
const heard = new WeakMap<IncomingMessage, { at: number; since: number }>();

/** Call it with whatever comes. */
export function hear(line: IncomingMessage): void {
  const at = Date.now();
  const before = heard.get(line);
  heard.set(line, { at, since: before && at - before.at < STOOD_MS ? before.since : at });
}

/** Whether the line stands still, and is to come back or be cut, or did so until just now. */
export function isStuck(line: IncomingMessage): boolean {
  const now = Date.now();
  const { at, since } = heard.get(line) ?? { at: now, since: 0 };
  return at < now - STUCK_MS || since > now - READ_MS;
}
