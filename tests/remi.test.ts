import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage, type Player, placeOf } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/** Sits down at the first table and waits for the tiles. */
async function deal(game: string, options = {}): Promise<Player> {
  const address = `${portal.url}/games/${game}/index.html`;
  const player = await openPage(address, { demo: true, ...options });
  await player.page.locator('#tables [data-t]').first().click();
  await player.page.waitForSelector('#rack > .tile');
  return player;
}

/** Returns the names of the tiles from left to right, the upper shelf first. */
const rack = ({ page }: Player) =>
  page.locator('#rack > .tile').evaluateAll(tiles =>
    tiles
      .map(tile => ({ name: tile.ariaLabel, box: tile.getBoundingClientRect() }))
      .sort((a, b) => Math.round((a.box.y - b.box.y) / 30) || a.box.x - b.box.x)
      .map(({ name }) => name),
  );

test('rummy on a phone: tiles can be dragged, sorted, discarded and drawn', async () => {
  const player = await deal('remi', { width: 844, height: 390 });
  const { page } = player;
  const before = await rack(player);
  expect(before).toHaveLength(15);

  // Drags the first tile to the empty lower shelf and moves it back up with the keyboard.
  const tile = page.locator(`#rack > .tile[aria-label="${before[0]}"]`).first();
  const box = await placeOf(tile);
  await page.mouse.move(box.x + 9, box.y + 9);
  await page.mouse.down();
  await page.mouse.move(box.x + 14, box.y + 60, { steps: 4 });
  await page.mouse.up();
  await expect.poll(() => rack(player)).toEqual([...before.slice(1), before[0]]);
  expect(await page.locator('#rack > .chosen').count()).toBe(0);
  await tile.press('Shift+ArrowUp');
  await expect.poll(() => rack(player)).toEqual(before);

  await page.click('#bRuns');
  const sorted = await rack(player);
  expect(sorted.toSorted()).toEqual(before.toSorted());
  await page.locator('#rack > .tile').last().click();
  const thrown = await page.locator('#rack > .chosen').getAttribute('aria-label');
  await page.click('#bThrow');
  await page.waitForSelector(`#rTop[aria-label="${thrown}"]`);

  await page.waitForSelector('#bDeck.may');
  await page.click('#bDeck');
  await expect.poll(() => page.locator('#rack > .tile').count()).toBe(15);
  expect(await page.locator('#rack > .new').count()).toBe(1);
  await page.locator('#rack > .tile').first().click();
  expect(await page.locator('#rack > .new').count()).toBe(0);
  await player.close();
});

test('Remi 101: a player draws and discards, and discarding a joker needs a confirmation', async () => {
  const player = await deal('remi101');
  const { page } = player;
  // The player who begins has 22 tiles and doesn't draw one.
  await page.waitForSelector('#bDraw:enabled, #r1Turn.mine.on');
  if (await page.locator('#bDraw').isEnabled()) await page.click('#bDraw');
  await expect.poll(() => page.locator('#rack > .tile').count()).toBe(22);

  const joker = page.locator('#rack > .wild');
  const wild = (await joker.count()) > 0;
  await (wild ? joker : page.locator('#rack > .tile')).first().click();
  await page.click('#bDisc');
  // The game also asks before a player discards a tile that fits a meld on the table.
  const anyway = page.locator('#mBtns .gold');
  if (wild || (await anyway.isVisible())) await anyway.click();
  await expect.poll(() => page.locator('#rack > .tile').count()).toBe(21);
  await player.close();
});

test('Remi 101: the language can be chosen in the table list and during a match', async () => {
  const player = await openPage(`${portal.url}/games/remi101/index.html`, { demo: true });
  const { page } = player;
  await page.getByRole('button', { name: 'Limba' }).click();
  await page.locator('#langPick').getByText('English').click();
  await page.locator('#tables').getByRole('button', { name: /^PLAY/ }).first().click();
  await page.waitForSelector('#rack > .tile');
  await page.getByRole('button', { name: 'Language' }).click();
  await page.locator('#langPick').getByText('Română').click();
  await page.getByRole('button', { name: 'Limba' }).waitFor();
  await player.close();
});
