/*
 * Plays solitaire in the browser from prepared positions. Each test changes a seeded deal, puts it
 * into `localStorage` before the page's own scripts run, and opens the game, which continues from
 * there. Moves are then made by mouse, touch or keyboard, and the results are mostly read from the
 * saved game, where the last card of a pile is its top. Before the first move, the tests wait
 * until `#vqFx` has lost its class `on`.
 */
import { afterAll, expect, test } from 'vitest';
import { deal } from '../logic/cards/solitaire.ts';
import { closeBrowser, newContext, openPage, placeOf } from './kit/browser.ts';
import { seeded } from './kit/chance.ts';
import { fingers } from './kit/fingers.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

afterAll(closeBrowser);

/** Returns a game that is nearly won: two cards are left, one of them face down. */
function nearlyWon() {
  // A real deal supplies the remaining fields of a game; only the piles are replaced.
  const g = deal(1, seeded(1));
  const pile = (suit: string, cards = 'A23456789TJQK') =>
    [...cards].map(rank => ({ c: rank + suit, up: true }));
  g.stock = [];
  // Three full suits and the clubs up to the jack make 3 * 13 + 11 = 50 cards. With the king and
  // queen below, the deck has its 52.
  g.found = [pile('s'), pile('h'), pile('d'), pile('c', 'A23456789TJ')];
  g.tab = [[{ c: 'Kc', up: false }, ...pile('c', 'Q')], [], [], [], [], [], []];
  return { ...g, time: 70 };
}

test('solitaire: a saved game can be finished by dragging and tapping, and is counted once', async () => {
  const portal = await openPortal();
  const context = await newContext();
  await context.addInitScript(game => {
    // This runs at every load, also at the reload below. Once statistics exist, the game is left
    // alone, as the reload would otherwise bring back the nearly won one.
    if (!localStorage.vq_sol_stats) localStorage.vq_sol_game = game;
  }, JSON.stringify(nearlyWon()));
  const { page, close } = await openPage(`${portal.url}/games/solitaire/index.html`, { context });
  // `attached` is needed because the element may be invisible, and the default is to wait for a
  // visible one.
  await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });

  const queen = await placeOf(page.locator('[data-card=Qc]'));
  const home = await placeOf(page.locator('#f3'));
  await page.mouse.move(queen.x + 20, queen.y + 20);
  await page.mouse.down();
  // Several small moves, as from a hand, make this a drag and not a tap.
  await page.mouse.move(queen.x + 60, queen.y - 30, { steps: 3 });
  await page.mouse.move(home.x + 20, home.y + 20, { steps: 3 });
  await page.mouse.up();
  await expect.poll(() => page.innerText('#sScore')).toBe('15');
  await page.click('#btnUndo');
  // Undo also takes back the score, so the queen can be played again, this time with a tap.
  expect(await page.innerText('#sScore')).toBe('0');
  await noticeChange(page);
  await page.click('[data-card=Qc]');
  await noticeChange(page);
  // The king can be tapped because it was turned up when the queen left.
  await page.click('[data-card=Kc]');
  await page.locator('#win').waitFor();
  expect(await page.innerText('#wRec')).toBe('★ RECORD NOU!');

  await page.click('#wAgain');
  // The new game is saved a little later, and until then the entry may be missing, which counts as
  // length 0.
  await expect
    .poll(() => page.evaluate(() => localStorage.vq_sol_game?.length ?? 0))
    .toBeGreaterThan(0);
  const stats = await page.evaluate(() => JSON.parse(localStorage.vq_sol_stats));
  // The new deal has not been played, so it doesn't count as a second game, not even after the
  // reload.
  expect(stats).toMatchObject({ wins: 1, games: 1 });
  await page.reload();
  await expect.poll(() => page.locator('#table > .card').count()).toBe(52);
  expect(await page.evaluate(() => JSON.parse(localStorage.vq_sol_stats).games)).toBe(1);
  await close();
  await portal.close();
});

test("solitaire: a card drawn during a drag isn't moved with the dragged one", async () => {
  const portal = await openPortal();
  const context = await newContext();
  const game = deal(1, seeded(1));
  game.stock = [{ c: '5d', up: false }];
  // The red queen fits on the black king, so without the draw this drag would be a valid move.
  game.waste = [{ c: 'Qh', up: true }];
  game.tab = [[{ c: 'Ks', up: true }], [], [], [], [], [], []];
  await context.addInitScript(kept => {
    localStorage.vq_sol_game = kept;
  }, JSON.stringify(game));
  const { page, close } = await openPage(`${portal.url}/games/solitaire/index.html`, { context });
  await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });

  const queen = await placeOf(page.locator('[data-card=Qh]'));
  const king = await placeOf(page.locator('[data-card=Ks]'));
  await page.mouse.move(queen.x + 20, queen.y + 20);
  await page.mouse.down();
  await page.mouse.move(king.x + 20, king.y + 30, { steps: 3 });
  // Draws the five while the queen is still held by the mouse.
  await page.keyboard.press('Space');
  await page.mouse.up();
  const { tab, waste } = await page.evaluate(() => JSON.parse(localStorage.vq_sol_game));
  // The drag came to nothing: the king is alone, and the queen lies in the waste under the five.
  expect(tab[0]).toHaveLength(1);
  expect(waste).toHaveLength(2);

  // Ctrl-Z works, although the undo button was clicked before.
  await page.click('#btnUndo');
  await page.locator('[data-card=Qh]').click();
  await page.keyboard.press('Control+z');
  await expect.poll(() => page.innerText('#sMoves')).toBe('0');
  await close();
  await portal.close();
});

test('solitaire: one thumb plays a card while the other one draws the next', async () => {
  const portal = await openPortal();
  const context = await newContext({ width: 844, height: 390 });
  const game = deal(1, seeded(1));
  game.stock = [{ c: '5d', up: false }];
  game.waste = [{ c: 'Qh', up: true }];
  game.tab = [[{ c: 'Ks', up: true }], [], [], [], [], [], []];
  await context.addInitScript(kept => {
    localStorage.vq_sol_game = kept;
  }, JSON.stringify(game));
  const { page, close } = await openPage(`${portal.url}/games/solitaire/index.html`, { context });
  await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });

  const { press, lift } = await fingers(page);
  // Unlike a drag, this finger doesn't move, so lifting it still counts as a tap on the queen,
  // even though the five was drawn in between.
  await press(1, '[data-card=Qh]');
  await press(2, '#stock');
  await lift(2);
  await lift(1);
  const { tab, waste } = await page.evaluate(() => JSON.parse(localStorage.vq_sol_game));
  // Both actions took effect: the queen went to the king, and only the five is left in the waste.
  expect(tab[0].map(({ c }: { c: string }) => c)).toEqual(['Ks', 'Qh']);
  expect(waste).toEqual([{ c: '5d', up: true }]);
  await close();
  await portal.close();
});

test('solitaire: each quick tap on the stock turns a card, even while others are still moving', async () => {
  const portal = await openPortal();
  const context = await newContext({ animated: true });
  const game = deal(1, seeded(1));
  // The eight would fit on the nine, so a tap that hits the eight instead of the stock would move
  // it there.
  game.stock = ['2c', '3c', '8c'].map(c => ({ c, up: false }));
  game.waste = [];
  game.tab = [[{ c: '9d', up: true }], [], [], [], [], [], []];
  await context.addInitScript(kept => {
    localStorage.vq_sol_game = kept;
  }, JSON.stringify(game));
  const { page, close } = await openPage(`${portal.url}/games/solitaire/index.html`, { context });
  await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });

  const stock = await placeOf(page.locator('#stock'));
  // Clicks go to fixed coordinates, because a click on a locator would wait until the element
  // stands still and is not covered.
  const [x, y] = [stock.x + stock.width - 8, stock.y + stock.height / 2];
  for (let tap = 0; tap < 3; tap++) await page.mouse.click(x, y);
  const { waste, tab } = await page.evaluate(() => JSON.parse(localStorage.vq_sol_game));
  // The stock is drawn from its end, so the eight comes first. Three taps turned three cards, and
  // none was lost to a moving card.
  expect(waste.map(({ c }: { c: string }) => c)).toEqual(['8c', '3c', '2c']);
  expect(tab[0]).toHaveLength(1);
  await close();
  await portal.close();
});

test('solitaire: cards can be selected, moved and put on the foundations with the keyboard', async () => {
  const portal = await openPortal();
  const context = await newContext();
  const game = deal(1, seeded(1));
  game.stock = [{ c: '5d', up: false }];
  game.waste = [{ c: 'Ah', up: true }];
  // The queen covers a face-down nine, so moving her must also turn the nine up.
  game.tab = [
    [
      { c: '9s', up: false },
      { c: 'Qh', up: true },
    ],
    [{ c: 'Ks', up: true }],
    [],
    [],
    [],
    [],
    [],
  ];
  await context.addInitScript(kept => {
    localStorage.vq_sol_game = kept;
  }, JSON.stringify(game));
  const { page, close } = await openPage(`${portal.url}/games/solitaire/index.html`, { context });
  await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });
  // Names the focused element by its card, or by its id if it is no card, such as the stock.
  const focus = () =>
    page.evaluate(() => {
      const here = document.activeElement as HTMLElement;
      return here.dataset.card ?? here.id;
    });
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };

  // Only one button can be reached with Tab; the arrow keys move between the others.
  expect(await page.locator('#table button:not([tabindex="-1"])').count()).toBe(1);
  await press('ArrowRight', 'ArrowDown');
  expect(await focus()).toBe('Qh');
  // The first Enter selects the queen, the arrow goes to the king, and the second Enter puts her
  // there.
  await press('Enter', 'ArrowRight', 'Enter');
  expect(await focus()).toBe('Qh'); // the queen now lies on the king
  await page.locator('[data-card=Ah]').focus();
  await press('Enter', 'Enter');
  // The ace was the only card in the waste, so the focus passes to the stock and Space can draw at
  // once.
  expect(await focus()).toBe('stock');
  await press('Space');
  const { tab, found, waste } = await page.evaluate(() => JSON.parse(localStorage.vq_sol_game));
  expect(tab[1].map(({ c }: { c: string }) => c)).toEqual(['Ks', 'Qh']);
  expect(tab[0]).toEqual([{ c: '9s', up: true }]);
  // The ace of hearts takes the first foundation here, although `nearlyWon` has spades in that
  // place.
  expect(found[0]).toEqual([{ c: 'Ah', up: true }]);
  expect(waste).toEqual([{ c: '5d', up: true }]);
  await close();
  await portal.close();
});
