import type { IncomingMessage } from 'node:http';
import { isIPv6 } from 'node:net';
import { networkInterfaces } from 'node:os';
import proxyAddr from '@fastify/proxy-addr';
import type { FastifyRequest } from 'fastify';
import { StartError } from '../base/start-errors.ts';

/**
 * Recognises trusted proxies. Their X-Forwarded-For header contains the real addresses of the
 * players behind them. The same header from any other client is ignored.
 */
export interface Proxies {
  isTrusted(address: string): boolean;
  /**
   * Returns the client's IP address, or only its network for IPv6. Rate limits apply to this value.
   */
  origin(request: IncomingMessage): string;
}

/** `named` lists trusted proxies on other machines: addresses or networks, separated by commas. */
export function readProxies(named = ''): Proxies {
  const others = named.split(',').flatMap(each => each.trim() || []);
  const isTrusted = trust(['loopback', ...others], named);
  return {
    isTrusted: address => isTrusted(address, 0),
    origin(request) {
      // A connection that has been closed in the meantime has no address any more.
      const address = request.socket.remoteAddress ? proxyAddr(request, isTrusted) : '';
      const plain = address.replace(/^::ffff:(?=\d+\.)/i, '');
      // A single IPv6 customer controls a whole /64 network, so the limit applies to the network.
      return plain.split('::')[0].split(':').slice(0, 4).join(':') || address;
    },
  };
}

function trust(addresses: string[], named: string) {
  try {
    return proxyAddr.compile(addresses);
  } catch {
    throw new StartError(
      'host',
      `PROXY must be a comma-separated list of IP addresses or networks, not "${named}".`,
    );
  }
}

/**
 * Returns whether the request comes from this machine. Requests forwarded by a local proxy don't
 * count, because their original sender may be anywhere.
 */
export const isFromHere = ({ host, headers, raw: { socket } }: FastifyRequest): boolean =>
  /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(host) &&
  /^(127\.0\.0\.1|::1|::ffff:127\.0\.0\.1)$/.test(socket.remoteAddress ?? '') &&
  !Object.keys(headers).some(name => /^(x-forwarded|x-real-ip|forwarded|via)/.test(name));

/**
 * Returns the URL that opens a server listening on this host. For `0.0.0.0` or `::`, which mean all
 * addresses, it contains one of the machine's own addresses.
 */
export function urlOf(host: string, port: number): string {
  const all = host === '0.0.0.0' || host === '::';
  const others = Object.values(networkInterfaces()).flatMap(each => each ?? []);
  const outside = others.find(({ internal, family }) => !internal && family === 'IPv4');
  const name = all ? (outside?.address ?? '127.0.0.1') : host;
  return `http://${isIPv6(name) ? `[${name}]` : name}:${port}`;
}
