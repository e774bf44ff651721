/*
 * Drives the pinball page partly through clicks, keys and touches, and partly through the page's
 * global game object, which can set up a ball and step the simulation faster than real time.
 * `open` waits until a game can be started, and `finish` ends a running game with a chosen score,
 * so a game has to be started before it is called. Afterwards the tests compare what the page
 * shows with what is still there after a reload or a new visit. Each test has its own portal,
 * because one of them stops its server midway.
 */
import type { Page } from 'playwright-core';
import { afterAll, expect, test } from 'vitest';
import type { Table } from '../logic/pinball/table.ts';
import { closeBrowser, openPage, placeOf } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

/** Global of the page, used inside `page.evaluate`. */
declare const __pinball: Table & { S: NonNullable<Table['S']>; step(dt: number): void };

afterAll(closeBrowser);

const open = async (url: string, options: Parameters<typeof openPage>[1] = {}) => {
  const player = await openPage(`${url}/games/pinball/index.html`, options);
  // Waits for `attached` instead of the default `visible`, so the element counts even when it
  // isn't displayed.
  await player.page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });
  await player.page.locator('#btnPlay:enabled').waitFor();
  return player;
};

/** Loses the last ball with the given score and runs the game until the bonus is counted. */
const finish = (page: Page, score: number) =>
  page.evaluate(points => {
    const { S, step } = __pinball;
    // Runs the game until a ball is on the table: after a lost ball, the next one takes a moment.
    while (S.balls_.length === 0) step(1 / 480);
    // Drops the other balls, so that losing the remaining one leaves the table empty.
    S.balls_.length = 1;
    // Clears the hits so far, because they would add a bonus to the score.
    const stats = { bump: 0, target: 0, ramp: 0, roll: 0 };
    // With ball 3, no extra ball and no save time left, the next loss ends the game.
    Object.assign(S, { score: points, stats, ball: 3, extra: 0, save: 0, phase: 'play' });
    // Places the ball near the bottom and sends it down: `y` grows downwards.
    Object.assign(S.balls_[0], { x: 465, y: 1499, vx: 0, vy: 900, lane: false });
    // 1300 steps of 1/480 are about 2.7 seconds of game time, which run here without a pause.
    for (let i = 0; i < 1300; i++) step(1 / 480);
  }, score);

test('pinball: a game is paid, played and ranked, and a stopped server only loses the score', async () => {
  const portal = await openPortal();
  // These errors are expected: connections fail while the server is stopped, and the last attempt
  // to start a game is refused.
  const { page, close } = await open(portal.url, { allow: /ERR_|WebSocket|status of 400/ });
  const text = (id: string) => expect.poll(() => page.innerText(id));

  await page.click('#stakes :text("1.000")');
  await page.click('#btnPlay');
  // The stake of 1.000 is paid twice in this test. It leaves 1.000 here and 0 after the second
  // start, so a third game can't be paid.
  await text('#credit').toBe('1.000');
  await page.click('#btnSound'); // Space must still pull the plunger after this click
  await page.keyboard.down('Space');
  // Holds Space until the plunger is drawn far enough for the launch, and then checks that the
  // ball climbs above 900.
  await expect.poll(() => page.evaluate(() => __pinball.S.pull)).toBeGreaterThan(0.2);
  await page.keyboard.up('Space');
  await expect.poll(() => page.evaluate(() => __pinball.S.balls_[0].y)).toBeLessThan(900);
  await page.keyboard.down('z');
  await expect.poll(() => page.evaluate(() => __pinball.FL[0].a)).toBeLessThan(0);
  await page.keyboard.up('z');
  // On a phone, the right thumb rests where the button for a new game was. A press there moves the
  // flipper. If the ball has been lost meanwhile, the first presses launch the next one.
  const { x, y } = await placeOf(page.locator('#btnPlay'));
  await page.mouse.move(x + 50, y + 20);
  const movesFlipper = async () => {
    await page.mouse.down();
    // The key state is read between press and release, because the flipper is held only while the
    // mouse button is down.
    const { R } = await page.evaluate(() => __pinball.keys);
    await page.mouse.up();
    return R;
  };
  await expect.poll(movesFlipper).toBe(true);

  await page.click('#btnHome');
  // Closing the question about leaving keeps the game running, which `finish` needs.
  await page.click('#leaveClose');
  await finish(page, 54_321);
  await text('#overBest').toBe('RECORD NOU!');
  expect(await page.innerText('#overScore')).toBe('54.321');
  expect(await page.innerText('#overRank')).toBe('Locul 1 în clasamentul săptămânii');
  expect(await page.innerText('#board .me')).toMatch(/1\s+Jucător\s+54\.321/);

  await page.click('#overAgain');
  await text('#credit').toBe('0');
  await portal.stop();
  // This score is higher than the first one but can't be saved. That is why the best score after
  // the reload is still 54.321.
  await finish(page, 99_999);
  await text('#overBest').toBe('Scorul nu s-a putut salva.');
  await page.click('#overClose');
  await portal.startAgain();
  await page.click('#btnPlay');
  await text('#msg').toContain('NU SE POATE JUCA');
  await page.locator(':text("Ai rămas fără credite")').waitFor();

  await page.reload();
  await text('#best').toBe('54.321');
  // The stake chosen at the start must survive the reload too.
  expect(await page.innerText('#stakes [aria-checked=true]')).toBe('1.000');
  await close();
  await portal.close();
});

test('pinball: leaving right after a game still saves the score, even if the connection opens slowly', async () => {
  const portal = await openPortal();
  const { page, close } = await open(portal.url);
  await page.route('**/api/pinball/end', async route => {
    // Delays the request that saves the score, so that the page is left while it is still under
    // way.
    await page.waitForTimeout(2000);
    await route.continue();
  });
  await page.click('#btnPlay');
  await page.locator('#btnLaunch').waitFor();
  await finish(page, 54_321);
  await page.locator('#over').waitFor();
  await page.click('#btnHome');
  await page.waitForURL(`${portal.url}/index.html`);
  await page.goto(`${portal.url}/games/pinball/index.html`);
  // Polls, because the delayed score may arrive after the page has been opened again.
  await expect.poll(() => page.innerText('#best')).toBe('54.321');
  await close();
  await portal.close();
});

test('pinball on an upright phone: each thumb moves its flipper, and typing in a text field moves none', async () => {
  const portal = await openPortal();
  const { page, context, close } = await open(portal.url, { demo: true, width: 390, height: 844 });
  const device = await context.newCDPSession(page);
  // Each call lists all fingers that are down, with `x` doubling as the finger's id. So
  // `touch(80)` followed by `touch(80, 300)` keeps the left thumb and adds the right one, and
  // `touch()` lifts both.
  const touch = (...thumbs: number[]) =>
    device.send('Input.dispatchTouchEvent', {
      type: thumbs.length ? 'touchStart' : 'touchEnd',
      touchPoints: thumbs.map(x => ({ x, y: 500, id: x })),
    });
  const held = () => page.evaluate(() => ({ ...__pinball.keys }));

  await page.tap('#btnPlay');
  await page.locator('#stage.port.plunger').waitFor();
  await touch(300);
  // While the ball waits for its launch, the right thumb pulls the plunger. The same place moves
  // the right flipper once the ball is in play.
  expect(await held()).toEqual({ L: false, R: false, P: true });
  await touch();
  await page.locator('#stage.playing:not(.plunger)').waitFor();
  await touch(80);
  await touch(80, 300);
  expect(await held()).toEqual({ L: true, R: true, P: false });
  await touch();
  expect(await held()).toEqual({ L: false, R: false, P: false });

  await page.evaluate(() => {
    const field = document.createElement('input');
    document.getElementById('stage')!.append(field);
    field.focus();
  });
  // Includes `z` and Space, which control the game in the first test. A key taken by the game
  // would be missing from the field's text.
  await page.keyboard.type('zm /');
  expect(await page.inputValue('#stage > input')).toBe('zm /');
  await close();
  await portal.close();
});
