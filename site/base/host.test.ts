import { expect, test } from 'vitest';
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
