import { type LookupAddress, lookup } from 'node:dns';
import { Agent } from 'node:https';
import { BlockList, isIP, type LookupFunction } from 'node:net';

// A guard against server-side request forgery (SSRF): a browser names the address that takes its
// notices. Whoever makes one up must not get this machine to knock at doors of its own network.

const within = new BlockList();
for (const [net, bits] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
] as const)
  within.addSubnet(net, bits);
for (const [net, bits] of [
  ['::', 127],
  ['fc00::', 7],
  ['fe80::', 10],
] as const)
  within.addSubnet(net, bits, 'ipv6');

const isWithin = ({ address, family }: LookupAddress): boolean =>
  within.check(address, family === 6 ? 'ipv6' : 'ipv4');

const outside: LookupFunction = (host, options, done) =>
  lookup(host, { ...options, all: true }, (error, found) => {
    if (error) return done(error, '');
    const open = found.filter(each => !isWithin(each));
    if (open.length === 0) return done(new Error(`${host} lies in our own network`), '');
    if (options.all) done(null, open);
    else done(null, open[0].address, open[0].family);
  });

/** Connects to the outside only. */
export const outsideAgent = new Agent({ lookup: outside });

/** Push services have names; a bare number would go past the look-up. */
export function isPushAddress(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, hostname } = new URL(address);
  return protocol === 'https:' && isIP(hostname.replace(/[[\]]/g, '')) === 0;
}
