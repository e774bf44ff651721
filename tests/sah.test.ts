import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage, type Player, placeOf } from './kit/browser.ts';
import { keepBotsAway, move, seatPlayers } from './kit/chess.ts';
import { fingers } from './kit/fingers.ts';
import { FIREFOX, openInFirefox } from './kit/firefox.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
  await keepBotsAway(portal.url);
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/** Returns the pieces at their positions on the screen, row by row. */
const pieces = ({ page }: Player) =>
  page.evaluate(() => {
    const board = document.getElementById('sBoard')!.getBoundingClientRect();
    const square = (board.width / 920) * 105;
    const rows = Array.from({ length: 8 }, () => Array<string>(8).fill('.'));
    for (const piece of document.querySelectorAll<HTMLElement>('.piece:not(.gone)')) {
      const box = piece.getBoundingClientRect();
      const row = Math.round((box.bottom - board.top) / square - 1.4);
      const col = Math.floor((box.left + box.width / 2 - board.left) / square - 0.38);
      rows[row][col] = piece.dataset.kind!;
    }
    return rows.map(row => row.join(''));
  });

test('chess on phones: both players see en passant, promotion and castling correctly', async () => {
  const open = () => openPage(`${portal.url}/games/sah/index.html`, { width: 844, height: 390 });
  const [white, black] = await seatPlayers(await open(), await open(), 'sh1');
  const play = async (...moves: string[]) => {
    for (const [i, squares] of moves.entries()) {
      await move(i % 2 ? black : white, squares.slice(0, 2), squares.slice(2));
    }
  };
  // Moves with the keyboard only. The focus starts on the pawn in front of the player's king.
  await white.page.waitForSelector('#squares .can:focus', { state: 'attached' });
  await noticeChange(white.page);
  for (const key of ['Enter', 'ArrowUp', 'ArrowUp', 'Enter']) await white.page.keyboard.press(key);
  // One thumb presses the pawn and the other one its target square. The second thumb is lifted first.
  await black.page.waitForSelector('#squares .can', { state: 'attached' });
  const { press, lift } = await fingers(black.page);
  await press(1, '#squares [aria-label^=a7]');
  await press(2, '#squares [aria-label^=a6]');
  await lift(2);
  await lift(1);
  await play('e4e5', 'd7d5', 'e5d6', 'a6a5', 'd6c7', 'a5a4', 'c7b8');
  await white.page.click('#promoBtns [aria-label="cal"]');
  await move(black, 'g7', 'g6');
  await play('g1f3', 'f8g7', 'f1e2', 'g8f6', 'e1g1');

  const board = [
    'rNbqk..r',
    '.p..ppbp',
    '.....np.',
    '........',
    'p.......',
    '.....N..',
    'PPPPBPPP',
    'RNBQ.RK.',
  ];
  await expect.poll(() => pieces(white)).toEqual(board);
  const turned = board.toReversed().map(row => [...row].reverse().join(''));
  await expect.poll(() => pieces(black)).toEqual(turned);
  expect(await black.page.innerText('#moveList .new')).toBe('O-O');
  await Promise.all([white.close(), black.close()]);
});

test('chess: a double click on JOACĂ selects no text, one on the rules does', async () => {
  const { page, close } = await openPage(`${portal.url}/games/sah/index.html`, { impatient: true });
  const selected = () => page.evaluate(() => String(getSelection()));
  const play = await placeOf(page.locator('[data-t="sh3"]'));
  const [x, y] = [play.x + play.width / 2, play.y + play.height / 2];
  await page.mouse.click(x, y);
  // The second click hits the table, because the list has closed.
  await page.locator('#lobby').waitFor({ state: 'hidden' });
  await page.mouse.click(x, y, { clickCount: 2 });
  expect(await selected()).toBe('');
  await page.click('#btnInfo');
  await page.dblclick('#info p');
  expect(await selected()).not.toBe('');
  await close();
});

test.runIf(FIREFOX)(
  'chess: a player in Firefox and one in Chromium can play against each other',
  async () => {
    const address = `${portal.url}/games/sah/index.html`;
    const [ana, dan] = await Promise.all([openPage(address), openInFirefox(address)]);
    await ana.page.click('[data-t="sh2"]');
    // On a busy machine, the list may still be moving and the first click may miss, so the test
    // repeats the click.
    const isListed = `document.querySelector('[data-t="sh2"]').getClientRects().length > 0`;
    const sitDown = async () => {
      await dan.click('[data-t="sh2"]');
      return dan.read(isListed);
    };
    await expect.poll(sitDown, { interval: 1500 }).toBe(false);

    const square = (name: string) => `#squares [aria-label^="${name}"]`;
    const danMoves = async (from: string, to: string) => {
      await dan.click(`${square(from)}.can`, 0.7);
      await dan.click(square(to), 0.1);
    };
    await ana.page.waitForSelector(square('e1: '), { state: 'attached' });
    // White sees the eighth row at the top.
    if ((await ana.page.textContent('#coords .left'))?.startsWith('8')) {
      await move(ana, 'e2', 'e4');
      await danMoves('e7', 'e5');
    } else {
      await danMoves('e2', 'e4');
      await move(ana, 'e7', 'e5');
    }
    const moves = 'document.getElementById("moveList").textContent';
    await expect.poll(() => dan.read(moves)).toMatch(/e4.*e5/s);
    await expect.poll(() => ana.page.evaluate(moves)).toMatch(/e4.*e5/s);
    expect(dan.complaints).toEqual([]);
    await ana.close();
  },
);
