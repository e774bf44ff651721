import type { Page, Route } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { REACTION_MS } from '../site/base/noticed.ts';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, openPage } from './kit/browser.ts';
import { seeded } from './kit/chance.ts';
import { failNext } from './kit/failures.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal({ rnd: seeded(4) });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const open = async (game: string, demo = false, allow?: RegExp) => {
  const player = await openPage(`${portal.url}/games/${game}/index.html`, { demo, allow });
  await player.page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });
  return player;
};
const number = async (page: Page, id: string) =>
  Number((await page.locator(id).textContent())?.replace(/\D/g, ''));

test('sic bo: a roll takes the stakes and pays the wins shown on the board', async () => {
  const { page, close } = await open('sicbo');
  const credit = await number(page, '#credit');
  for (const key of ['small', 'big', 's1']) await page.click(`[data-key=${key}]`);
  expect(await number(page, '#myTotal')).toBe(15);
  await page.click('#btnSpin');
  await page.locator('#hist p').waitFor();
  await page.locator('#btnSpin:enabled').waitFor();
  const won = await number(page, '#myWin');
  await expect.poll(() => number(page, '#credit')).toBe(credit - 15 + won);
  const marks = page.locator('#board .won');
  const paid = (await marks.allTextContents()).reduce((sum, each) => sum + Number(each), 0);
  expect(paid).toBe(won);
  await close();
});

test('sic bo: a press at the moment of the result starts no roll, a press 0.2 s later does', async () => {
  const { page, close } = await open('sicbo');
  await page.click('[data-key=small]');
  const rolls = await page.evaluate(async reactionMs => {
    const button = document.querySelector<HTMLButtonElement>('#btnSpin')!;
    /** Presses at the given time, and returns whether the dice roll afterwards. */
    const press = (timeStamp: number) => {
      const click = new MouseEvent('click');
      Object.defineProperty(click, 'timeStamp', { value: timeStamp });
      button.dispatchEvent(click);
      return button.disabled;
    };
    const first = press(performance.now());
    while (button.disabled)
      await new Promise(done => new MutationObserver(done).observe(button, { attributes: true }));
    const shown = performance.now();
    return [first, press(shown), press(shown + reactionMs)];
  }, REACTION_MS);
  expect(rolls).toEqual([true, false, true]);
  await close();
});

test('craps: a reload keeps the point and the bets on the table', async () => {
  const { page, close } = await open('craps');
  const lying = () => page.locator('#layout .laid').count();
  let throws = 0;
  while ((await page.textContent('#pointVal')) === 'OFF' && throws++ < 20) {
    if ((await lying()) === 0) await page.click('[data-key=pass]');
    await page.click('#btnRoll');
    await page.locator('html:not(.in-round)').waitFor({ state: 'attached' });
  }
  const point = await page.textContent('#pointVal');
  const credit = await number(page, '#credit');
  expect(await lying()).toBe(1);
  await page.reload();
  await expect.poll(() => page.textContent('#pointVal')).toBe(point);
  expect(await lying()).toBe(1);
  expect(await number(page, '#credit')).toBe(credit);
  await page.click('[data-key=pass]');
  await expect.poll(() => page.textContent('#toast')).toContain('PASS LINE se pune înainte');
  await close();
});

test('craps: every betting spot can be tapped on its whole height, before and after a roll', async () => {
  const { page, close } = await openPage(`${portal.url}/games/craps/index.html`, {
    width: 844,
    height: 390,
  });
  const missed = () =>
    page.$$eval('#layout [data-key]', spots =>
      spots.flatMap(spot => {
        const { left, top, width, height } = spot.getBoundingClientRect();
        const hits = [0.1, 0.3, 0.5, 0.7, 0.9].every(part =>
          spot.contains(document.elementFromPoint(left + width / 2, top + part * height)),
        );
        return hits ? [] : [spot.getAttribute('data-key')];
      }),
    );
  await page.locator('#rack button').first().waitFor();
  await expect.poll(missed).toEqual([]);
  for (const key of ['field', 'any7', 'place4', 'place5', 'place6', 'place8'])
    await page.tap(`[data-key=${key}]`);
  await page.tap('#btnRoll');
  await page.locator('#layout.settled').waitFor({ state: 'attached' });
  await page.locator('#btnRoll:enabled').waitFor();
  expect(await missed()).toEqual([]);
  await close();
});

test('barbut in demo mode: a round is played to its end and paid', async () => {
  const { page, close } = await open('barbut', true);
  const credit = await number(page, '#credit');
  await page.click('#btnRoll');
  await expect.poll(() => page.textContent('#toast')).toContain('Alege miza');
  await page.click('#rack button:nth-child(3)');
  await page.click('#btnRoll');
  const roll = page.locator('#btnRoll:enabled');
  while ((await roll.textContent()) !== 'DIN NOU') await roll.click();
  const result = await page.textContent('#hist p:first-child b');
  await expect.poll(() => number(page, '#credit')).toBe(credit + (result === 'CÂȘTIG' ? 23 : -25));
  await close();
});

test.each([
  ['sicbo', ['small', 'big'], '#btnSpin'],
  ['craps', ['place4', 'field'], '#btnRoll'],
])(
  '%s: a failed roll keeps the chips, and the result of a lost reply is shown later',
  async (game, keys, button) => {
    const { page, close } = await open(game, false, /ERR_FAILED/);
    for (const key of keys) await page.click(`[data-key=${key}]`);
    const staked = await number(page, '#myTotal');
    const credit = () => number(page, '#credit');
    const before = await credit();

    // The request fails twice, because the page repeats a failed request once.
    await failNext(page, '**/roll', route => route.abort());
    await page.click(button);
    await page.locator(`${button}:enabled`).waitFor();
    expect(await page.locator('.laid:not(.lost)').count()).toBe(keys.length);
    expect(await number(page, '#myTotal')).toBe(staked);
    expect(await credit()).toBe(before);

    const reply = new Promise<{ win: number; credit: number }>(known =>
      failNext(page, '**/roll', async route => {
        known(await (await route.fetch()).json());
        await route.abort();
      }),
    );
    await noticeChange(page);
    await page.click(button);
    const { win, credit: after } = await reply;
    await page.locator('#hist p').waitFor();
    await expect.poll(credit).toBe(after);
    expect(await number(page, '#myWin')).toBe(win);
    expect(await page.locator('#hist p').count()).toBe(1);
    await page.locator('#bRepeat:enabled').waitFor();
    await close();
  },
);

/** Changes the player's data on the server and reloads the page. */
async function updatePlayer(page: Page, facts: object) {
  const player = await page.evaluate(() => VeskProfile.user()?.id);
  await fetch(`${portal.url}/door/player`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ player, ...facts }),
  });
  await page.reload();
  await page.locator('#rack button').first().waitFor();
}

/**
 * Places a chip and rolls the dice. The request reaches the server only after the page has given
 * up.
 */
async function rollLate(game: string, key: string, button: string) {
  const { page, close } = await open(game, false, /ERR_FAILED|400/);
  await page.click(`[data-key=${key}]`);
  const calls: Route[] = [];
  await failNext(page, '**/roll', async route => {
    calls.push(route);
    await route.abort();
  });
  const readAgain = page.waitForResponse(`**/api/${game}/state`);
  await page.click(button);
  await readAgain;
  await page.locator(`${button}:enabled`).waitFor();
  await noticeChange(page);
  return { page, close, reply: await (await calls[0].fetch()).json() };
}

test.each([
  ['craps', 'pass', '#btnRoll'],
  ['sicbo', 'small', '#btnSpin'],
])(
  '%s: a roll that reaches the server late is shown and takes its stake only once',
  async (game, key, button) => {
    const { page, close, reply } = await rollLate(game, key, button);
    const { bets, sum } = reply;
    await page.click(button);
    await expect.poll(() => page.locator('#hist b').allTextContents()).toEqual([`${sum}`]);
    expect(await number(page, '#myTotal')).toBe(bets[key] ?? 0);
    await close();
  },
);

test('craps: a roll that reaches the server late is shown with its own chips, without those placed later', async () => {
  const { page, close } = await rollLate('craps', 'field', '#btnRoll');
  const staked = await number(page, '#myTotal');
  await page.click('[data-key=field]');
  await page.click('#btnRoll');
  await page.locator('#hist b').waitFor();
  await page.click('#bRepeat:enabled');
  expect(await number(page, '#myTotal')).toBe(staked);
  await close();
});

test('craps: chips for the first roll are returned when another page has already rolled', async () => {
  const { page, close } = await open('craps', false, /400/);
  for (const key of ['pass', 'field']) await page.click(`[data-key=${key}]`);
  await page.evaluate(async () => {
    const other = VeskProfile.craps();
    let point: number | null = null;
    while (!point) ({ point } = await other.roll({ field: 5 }));
  });
  await page.click('#btnRoll');
  await expect.poll(() => page.textContent('#pointVal')).not.toBe('OFF');
  await page.locator('#btnRoll:enabled').waitFor();
  expect(await number(page, '#myTotal')).toBe(10);
  const thrown = page.waitForResponse('**/api/craps/roll');
  await page.click('#btnRoll');
  expect((await thrown).status()).toBe(200);
  await close();
});

test('sic bo: rejects a chip larger than the credit, without offering more credit', async () => {
  const { page, close } = await open('sicbo');
  await updatePlayer(page, { credit: 400 });
  await page.click('#rack [data-value="500"]');
  await page.click('[data-key=small]');
  await expect.poll(() => page.textContent('#toast')).toBe('Jetonul e prea mare: mai ai 400');
  expect(await page.getByText('Ai rămas fără credite').count()).toBe(0);
  await close();
});

test.each([
  ['sicbo', 0, '[data-key=small]'],
  ['craps', 4, '[data-key=pass]'],
  ['barbut', 4, '#btnRoll'],
])(
  "%s: offers credit to a player who can't pay the smallest stake",
  async (game, credit, press) => {
    const { page, close } = await open(game);
    await updatePlayer(page, { credit });
    await page.click(press);
    await page.getByText('Ai rămas fără credite').waitFor();
    await close();
  },
);

test('craps: a round that leads to a new level shows the level and its bonus', async () => {
  const { page, close } = await open('craps');
  await updatePlayer(page, { spins: 49, played: 449 });
  await page.click('[data-key=field]');
  await page.click('#btnRoll');
  await expect.poll(() => page.textContent('#toast')).toBe('NIVEL 2! +200 credite');
  await close();
});
