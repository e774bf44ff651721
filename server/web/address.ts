import type { IncomingMessage } from 'node:http';
import { isIPv6 } from 'node:net';
import { networkInterfaces } from 'node:os';
import proxyAddr from '@fastify/proxy-addr';
import { StartError } from '../base/fault.ts';

/** Trusted proxies tell players apart who all come through them; nobody else is believed. */
export interface Proxies {
  isOne(address: string): boolean;
  /** Where a request comes from, as one name for all that a single line of the internet may use. */
  origin(request: IncomingMessage): string;
}

/** `named` lists proxies on other machines: addresses or networks, with commas between. */
export function knowProxies(named = ''): Proxies {
  const others = named.split(',').flatMap(each => each.trim() || []);
  const isOne = trust(['loopback', ...others], named);
  return {
    isOne: address => isOne(address, 0),
    origin(request) {
      // A line that was cut in the meantime has no address any more.
      const address = request.socket.remoteAddress ? proxyAddr(request, isOne) : '';
      const plain = address.replace(/^::ffff:(?=\d+\.)/i, '');
      // Whoever has one long address has the other 2^64 that begin like it, too.
      return plain.split('::')[0].split(':').slice(0, 4).join(':') || address;
    },
  };
}

function trust(addresses: string[], named: string) {
  try {
    return proxyAddr.compile(addresses);
  } catch {
    throw new StartError('host', `PROXY must list addresses or networks, not "${named}".`);
  }
}

/** What a browser opens to reach a server that listens there; behind `0.0.0.0` stand all addresses. */
export function openAddress(host: string, port: number): string {
  const all = host === '0.0.0.0' || host === '::';
  const others = Object.values(networkInterfaces()).flatMap(each => each ?? []);
  const outside = others.find(({ internal, family }) => !internal && family === 'IPv4');
  const name = all ? (outside?.address ?? '127.0.0.1') : host;
  return `http://${isIPv6(name) ? `[${name}]` : name}:${port}`;
}
