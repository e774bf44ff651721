import { afterEach, expect, test, vi } from 'vitest';
import { isHostFamily, isHostSite } from './host.ts';

test.each([
  ['https://dremova.example', true, true],
  ['https://www.dremova.example/joc?x=1', true, true],
  ['https://joc.dremova.example/', false, true],
  ['http://dremova.example/', false, false],
  ['https://dremova.example:8443/', false, true],
  ['https://dremova.example.evil.test/', false, false],
  ['https://dremova.example@evil.test/', false, false],
  ['https://evil.test/https://dremova.example', false, false],
  ['javascript:alert(1)', false, false],
  ['', false, false],
])('recognises whether an address belongs to the host site: %s', (address, site, family) => {
  expect([isHostSite(address), isHostFamily(address)]).toEqual([site, family]);
});

afterEach(() => vi.unstubAllEnvs());

test.each([
  [['https://partner.test'], true],
  [['https://www.other.test', 'https://partner.test'], true],
  [['https://dremova.example'], true],
  [['https://partner.test', 'https://evil.test'], false],
  [['https://partner.test.evil.test'], false],
  [['http://partner.test'], false],
])('may a frame in pages of %s sign in a new player? %s', async (around, may) => {
  vi.stubEnv('PARTNER_SITES', 'partner.test,other.test');
  vi.resetModules();
  vi.spyOn(window, 'top', 'get').mockReturnValue(null);
  Object.defineProperty(location, 'ancestorOrigins', { value: around, configurable: true });
  const { isInTrustedFrame } = await import('./host.ts');
  expect(isInTrustedFrame()).toBe(may);
});
