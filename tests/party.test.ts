import { afterAll, beforeAll, expect, test } from 'vitest';
import { FazanWords } from '../logic/party/fazan-cuvinte.ts';
import { closeBrowser, openPage } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  // Keeps computer players away until both players of the quiz sit at the table.
  portal = await openPortal({ settings: { arena: { botWaitSec: 600, turnSec: 30 } } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const address = (game: string) => `${portal.url}/games/${game}/index.html`;

test('bingo: drawn numbers are marked automatically', async () => {
  const player = await openPage(address('bingo'), { demo: true });
  const { page } = player;
  await page.click('[data-t]');
  await page.waitForSelector('#bBoard .on');
  expect(await page.locator('#bCards .card').count()).toBe(2);
  // Reads the ball and the marked number at the same moment, because the next ball may be drawn at
  // any time.
  const [ball, last] = await page.evaluate(() =>
    ['#bTop b', '#bBoard .last'].map(part => document.querySelector(part)?.textContent),
  );
  expect(last).toBe(ball);
  await player.close();
});

test('quiz: two players get the same question, and their pages never load the answers', async () => {
  const players = [await openPage(address('arena')), await openPage(address('arena'))];
  for (const { page } of players) {
    await page.click('[data-t="ar1"]');
  }
  await Promise.all(players.map(({ page }) => page.waitForSelector('#opts > button:enabled')));
  const questions = await Promise.all(players.map(({ page }) => page.innerText('#qText')));
  expect(questions[0]).toBe(questions[1]);
  for (const { page } of players) {
    // The page ignores presses right after the question has appeared, so the test repeats the
    // press.
    await expect
      .poll(async () => {
        await page.keyboard.press('1');
        return page.locator('#opts > .mine').count();
      })
      .toBe(1);
  }
  // Once both players have answered, the right answer is shown before the time is up.
  await Promise.all(players.map(({ page }) => page.waitForSelector('#opts > .right')));
  const loaded = await players[0].page.evaluate(() =>
    performance.getEntriesByType('resource').map(({ name }) => name),
  );
  expect(loaded.filter(name => name.includes('intrebari'))).toEqual([]);
  await Promise.all(players.map(player => player.close()));
});

test('Fazan: a wrong word is rejected, and a correct one is accepted afterwards', async () => {
  const player = await openPage(address('fazan'), { demo: true });
  const { page } = player;
  await page.click('[data-t]');
  await page.waitForSelector('#fInput:enabled');
  await page.fill('#fInput', 'xyz');
  await page.press('#fInput', 'Enter');
  await page.waitForSelector('#toast:not([hidden])');
  await page.waitForSelector('#fInput:enabled');
  const letter = await page.innerText('#fLetter');
  const name = await page.innerText('#fCatName');
  const { id } = FazanWords.CATS.find(cat => cat.name === name)!;
  await page.fill('#fInput', FazanWords.byLetter(id, letter)[0]);
  await page.click('#fSend');
  await page.waitForSelector('#fInput.accepted');
  await player.close();
});
