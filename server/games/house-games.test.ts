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

/** The requests that start a paid round, for games that need more than `bet`. */
const REQUESTS: Record<string, object> = {
  caribbean: { ante: 5 },
  oasis: { ante: 5 },
  trio: { ante: 5 },
  sicbo: { bets: { small: 5 } },
  craps: { add: { pass: 5 } },
};

const games = Object.entries<GameOperations>(houseGames);

test.each(games)(
  '%s: a paid round counts for the level; a closed game refuses it',
  async (game, { operations }) => {
    const rounds = Object.keys(operations).filter(name => operations[name].round);
    expect(rounds, 'In the .facts.ts file, mark the operation that starts a round').toHaveLength(1);
    const path = `/api/${game}/${rounds[0]}`;
    const request = REQUESTS[game] ?? { bet: 5 };

    isCounting = true;
    const [ana, dan] = [await newClient(portal.url), await newClient(portal.url)];
    const reply = await ana.post(path, request);
    expect(reply.profile.spins, 'Call `recordSpin` in the rules for each paid round').toBe(1);
    expect(reply, 'Return the stake and the result of `recordSpin`').toMatchObject({
      totalBet: 5,
      levelUp: null,
    });

    isCounting = false;
    await dan.post('/door/settings', { games: { [game]: { enabled: false } } });
    expect(await dan.refused(path, request)).toMatch('indisponibil');
    expect((await dan.get('/api/me')).user.credit).toBe(2000);
  },
);
