import { type LookupAddress, lookup } from 'node:dns';
import { Agent } from 'node:https';
import { BlockList, isIP, type LookupFunction } from 'node:net';

// Protection against server-side request forgery (SSRF): the browser provides the URL to which its
// notifications are sent. With a forged URL, a client could make this server send requests to
// machines in its own network.

const ownNetworks = new BlockList();
for (const [net, bits] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
] as const)
  ownNetworks.addSubnet(net, bits);
for (const [net, bits] of [
  ['::', 127],
  ['fc00::', 7],
  ['fe80::', 10],
] as const)
  ownNetworks.addSubnet(net, bits, 'ipv6');

const isInOwnNetwork = ({ address, family }: LookupAddress): boolean =>
  ownNetworks.check(address, family === 6 ? 'ipv6' : 'ipv4');

const lookupOutside: LookupFunction = (host, options, done) =>
  lookup(host, { ...options, all: true }, (error, found) => {
    if (error) return done(error, '');
    const open = found.filter(each => !isInOwnNetwork(each));
    if (open.length === 0) return done(new Error(`${host} lies in our own network`), '');
    if (options.all) done(null, open);
    else done(null, open[0].address, open[0].family);
  });

/** Refuses connections to addresses in the server's own network. */
export const outsideAgent = new Agent({ lookup: lookupOutside });

/**
 * Returns whether notifications may be sent to this URL. IP addresses are refused, because they
 * would bypass the check in the DNS lookup.
 */
export function isPushAddress(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, hostname } = new URL(address);
  return protocol === 'https:' && isIP(hostname.replace(/[[\]]/g, '')) === 0;
}
