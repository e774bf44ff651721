import { type Player, placeOf } from './browser.ts';

/**
 * Keeps computer players away from the tables for ten minutes, so that two players can meet there.
 */
export const keepBotsAway = (url: string): Promise<Response> =>
  fetch(`${url}/door/settings`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ sah: { botWaitSec: 600 } }),
  });

/** Waits until it is the player's turn and no loading curtain covers the board. */
const myTurn = async (player: Player): Promise<Player> => {
  await player.page.waitForSelector('#vqFx:not(.on)', { state: 'attached' });
  await player.page.waitForSelector('#squares .can', { state: 'attached' });
  return player;
};

/** Seats two players at a table and returns them as [White, Black]. */
export async function seatPlayers(
  ana: Player,
  dan: Player,
  table: string,
): Promise<[Player, Player]> {
  for (const { page } of [ana, dan]) await page.click(`[data-t="${table}"]`);
  const first = await Promise.race([myTurn(ana), myTurn(dan)]);
  return first === ana ? [ana, dan] : [dan, ana];
}

/** Moves a piece as a person does: taps or clicks on its base, then on the target square. */
export async function move(player: Player, from: string, to: string): Promise<void> {
  const { page } = await myTurn(player);
  const touch = await page.evaluate(() => navigator.maxTouchPoints > 0);
  const at = async (square: string, depth: number): Promise<void> => {
    const box = await placeOf(page.locator(`#squares [aria-label^="${square}"]`));
    const [x, y] = [box.x + box.width / 2, box.y + box.height * depth];
    await (touch ? page.touchscreen.tap(x, y) : page.mouse.click(x, y));
  };
  await at(from, 0.7);
  await at(to, 0.1);
}
