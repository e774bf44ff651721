import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, newContext, openPage, type Player, placeOf } from './kit/browser.ts';
import { fingers } from './kit/fingers.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal({ settings: { biliard: { botWaitSec: 600, turnSec: 600 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/** Returns the picture of a canvas, which shows the positions and rotations of all balls. */
const canvasPicture = ({ page }: Player, canvas = '#cv') =>
  page.$eval(canvas, canvas => (canvas as HTMLCanvasElement).toDataURL());
const hall = (player: Player) => canvasPicture(player, '#salaCv');

/** Waits until the player may shoot. Presses right as the turn begins are ignored. */
async function waitForShot({ page }: Player): Promise<void> {
  await page.waitForSelector('#btnHit:enabled');
  await noticeChange(page);
}

/** Opens snooker in demo mode and waits until the player may shoot. */
async function startSnooker(size = {}): Promise<Player> {
  const context = await newContext({ demo: true, ...size });
  // With this random number, the human player plays the first shot.
  await context.addInitScript(() => {
    Math.random = () => 0.3;
  });
  const player = await openPage(`${portal.url}/games/snooker/index.html`, { demo: true, context });
  await player.page.click('#tables .button');
  await player.page.click('#goTable');
  await waitForShot(player);
  return player;
}

/** Converts a point of the table's picture to screen coordinates. */
async function toScreen({ page }: Player, x: number, y: number): Promise<[number, number]> {
  const box = await placeOf(page.locator('#cv'));
  return [box.x + (x / 1752) * box.width, box.y + (y / 897) * box.height];
}

test('pool: both players see all balls in the same places after the break', async () => {
  const address = `${portal.url}/games/biliard/index.html`;
  const players = [await openPage(address), await openPage(address)];
  const [waiting, joining] = players.map(({ page }) => page);
  await waiting.click('[data-t="bi1"]');
  await waiting.locator('#btnLeave').waitFor();
  // The table list must not cover the match when it begins.
  await waiting.click('#sTables');
  await joining.click('[data-t="bi1"]');
  await waiting.locator('#lobby').waitFor({ state: 'hidden' });
  const first = await Promise.race(
    players.map(async player => {
      await player.page.waitForSelector('#stage.mine');
      return player;
    }),
  );
  const rack = await canvasPicture(first);
  const rackInHall = await hall(first);

  const { page } = first;
  await page.click('#goTable');
  await waitForShot(first);
  // Drags the cue ball, which can't move beyond the head string, and aims at the front ball.
  await page.mouse.move(...(await toScreen(first, 491, 440)));
  await page.mouse.down();
  await page.mouse.move(...(await toScreen(first, 900, 300)), { steps: 4 });
  await page.mouse.up();
  await page.mouse.click(...(await toScreen(first, 1257, 430)));
  await page.keyboard.press('Space');
  await page.click('#backSala');

  const [one, other] = players;
  await expect.poll(() => canvasPicture(one)).not.toBe(rack);
  const same = async () =>
    (await canvasPicture(one)) === (await canvasPicture(other)) &&
    (await hall(one)) === (await hall(other));
  await expect.poll(same).toBe(true);
  expect(await canvasPicture(one)).not.toBe(rack);
  expect(await hall(one)).not.toBe(rackInHall);
  await Promise.all(players.map(player => player.close()));
});

test('snooker: the points for a foul appear only after the balls have stopped', async () => {
  const player = await startSnooker();
  const { page } = player;
  expect(await page.textContent('#duelOn')).toContain('ROȘIE');
  // Reduces the force until the shot is too soft to reach a ball.
  for (let i = 0; i < 12; i++) await page.keyboard.press('ArrowDown');
  const told = page.evaluate(
    () =>
      new Promise<string[]>(done => {
        const texts: string[] = [];
        const read = () => {
          // The message is empty while balls are rolling.
          const rolls = document.getElementById('bMsg')!.textContent === '';
          const points = document.getElementById('duel1')!.lastElementChild!.textContent!;
          if (texts.at(-1) !== `${rolls} ${points}`) texts.push(`${rolls} ${points}`);
          if (points === '0') requestAnimationFrame(read);
          else done(texts);
        };
        read();
      }),
  );
  await page.keyboard.press('Enter');
  expect((await told).slice(-2)).toEqual(['true 0', 'false 4']);
  await player.close();
});

test('snooker on a phone: LOVEȘTE shoots while another finger rests on the power slider', async () => {
  const player = await startSnooker({ width: 844, height: 390 });
  const { page } = player;
  const { press, lift } = await fingers(page);
  await press(1, '#powTrack');
  await press(2, '#btnHit');
  await lift(2);
  await page.waitForSelector('#btnHit:disabled');
  await player.close();
});

test.each([
  ['a click on LOVEȘTE', '#btnHit', 'click'],
  ['the space bar', 'body', 'keydown'],
])('snooker: %s right as the turn begins does not shoot', async (_, target, type) => {
  const player = await startSnooker();
  const { page } = player;
  // The press gets an early timestamp, because a busy page may receive it long after the turn has
  // begun.
  await page.$eval(
    target,
    (element, type) => {
      const press = Object.assign(new Event(type, { bubbles: true }), { key: ' ' });
      Object.defineProperty(press, 'timeStamp', { value: 0 });
      element.dispatchEvent(press);
    },
    type,
  );
  expect(await page.textContent('#bMsg')).toContain('LOVEȘTE');
  await page.click('#btnHit');
  await page.waitForSelector('#btnHit:disabled');
  await player.close();
});
