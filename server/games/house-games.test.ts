import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { houseGames } from '../../logic/games.ts';
import type { GameOperations } from '../../logic/house/facts.ts';
import { newClient } from '../../tests/kit/client.ts';
import { openPortal } from '../../tests/kit/portal.ts';

/** While false, the games behave as if their rules didn't call `recordSpin`. */
let isCounting = true;
vi.mock(import('../../logic/portal/levels.ts'), async original => {
  const levels = await original();
  return {
    ...levels,
    recordSpin: (...round) => (isCounting ? levels.recordSpin(...round) : null),
  };
});

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal();
});
afterAll(() => portal.close());

/** The requests that start a paid round, for games that don't accept `{ bet: 5 }`. */
const REQUESTS: Record<string, object> = {
  caribbean: { ante: 5 },
  oasis: { ante: 5 },
  trio: { ante: 5 },
  sicbo: { bets: { small: 5 } },
  craps: { add: { pass: 5 } },
};

const games = Object.entries<GameOperations>(houseGames).map(([game, { operations }]) => {
  const [round] = Object.keys(operations).filter(name => operations[name].round);
  const path = `/api/${game}/${round}`;
  return { game, path, request: REQUESTS[game] ?? { bet: 5 }, facts: operations[round] };
});

test.each(games)(
  '$game: a paid round counts for the level; a closed game refuses it',
  async ({ game, path, request, facts }) => {
    expect(facts, 'In the .facts.ts file, mark the operation that starts a round').toBeDefined();

    isCounting = true;
    const [ana, dan] = [await newClient(portal.url), await newClient(portal.url)];
    const { status, data } = await ana.ask('POST', path, request);
    const remedy = `If the game needs another request, add it to REQUESTS. Error: ${data.error}`;
    expect(status, remedy).toBe(200);
    const { spins, played } = data.profile;
    expect(spins, 'Call `recordSpin` in the rules for each paid round').toBe(1);
    expect(data, 'Return the stake and the result of `recordSpin`').toMatchObject({
      totalBet: played,
      levelUp: null,
    });

    isCounting = false;
    await dan.post('/door/settings', { games: { [game]: { enabled: false } } });
    expect(await dan.refused(path, request)).toMatch('indisponibil');
    expect((await dan.get('/api/me')).user.credit).toBe(2000);
  },
);

test('a closed game refuses a counted round that its description does not mark', async () => {
  isCounting = true;
  const client = await newClient(portal.url);
  await client.post('/door/settings', { games: { barbut: { enabled: false } } });
  const { play } = houseGames.barbut.operations;
  const { round } = play;
  Object.assign(play, { round: undefined });
  const refusal = await client.refused('/api/barbut/play', { bet: 5 });
  Object.assign(play, { round });
  expect(refusal).toMatch('indisponibil');
});

// A page in another tab may still show the end of the previous hand.
test.each(games.filter(({ facts }) => facts?.allowsOutdated))(
  '$game: during a hand, a new one is refused with the code after which the page shows the open hand',
  async ({ game, path, request }) => {
    const client = await newClient(portal.url);
    await client.post('/door/settings', { games: { [game]: { enabled: true } } });
    await client.post(path, request);
    const { data } = await client.ask('POST', path, request);
    expect(data.code, 'Refuse it in the rules with `deny` and the code "dealt"').toBe('dealt');
  },
);
