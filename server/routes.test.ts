import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { houseGames } from '../logic/games.ts';
import { openPortal } from '../tests/kit/portal.ts';

/** Returns the names of all declared REST calls, such as "POST /api/trio/deal". */
function declaredCalls(): string[] {
  const [calls, games] = ['calls', 'game-calls'].map(file =>
    readFileSync(`logic/portal/${file}.ts`, 'utf8'),
  );
  const bodyOf = (name: string): string =>
    new RegExp(`interface ${name}\\b[^]*?{\\n([^]*?)\\n}`).exec(games)![1];
  const ofGames = [...bodyOf('GameCalls').matchAll(/'?([\w/:]+)'?: (\w+)/g)].flatMap(
    ([, game, type]) =>
      [...bodyOf(type).matchAll(/^ {2}(\w+)\(/gm)].map(
        ([, name]) => `${name === 'state' ? 'GET' : 'POST'} /api/${game}/${name}`,
      ),
  );
  const ofHouseGames = Object.entries(houseGames).flatMap(([game, { operations }]) => [
    `GET /api/${game}/state`,
    ...Object.keys(operations).map(name => `POST /api/${game}/${name}`),
  ]);
  return [...calls.matchAll(/^ {2}'([A-Z]+ \/api\/[^']+)'\(/gm)]
    .map(([, name]) => name)
    .concat(ofGames, ofHouseGames);
}

test('every declared REST call has a handler', async () => {
  const portal = await openPortal({ limits: {} });
  const missing: string[] = [];
  const ask = async (name: string): Promise<void> => {
    const [method, path] = name.split(' ');
    const reply = await fetch(portal.url + path.replace(/:\w+/g, '1'), { method });
    if ((await reply.text()).includes('Adresă necunoscută')) missing.push(name);
  };
  await Promise.all(declaredCalls().map(ask));
  expect(missing, 'Add a handler with `api.on` in server/').toEqual([]);
  await portal.close();
});
