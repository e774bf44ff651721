/*
 * Plays hands of several poker games between two pages on a shared portal, and measures the action
 * buttons without playing. `open` and `sit` bring a player to a table. `firstToShow` then finds
 * out whose turn it is, because the tests don't know in advance who acts first. Each move is made
 * on the page that shows the actions, and its effect is often checked on the other one. The layout
 * tests reveal the action bar themselves on a page where nobody has sat down.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, openPage, type Player } from './kit/browser.ts';
import { noticeChange } from './kit/notice.ts';
import { openPortal } from './kit/portal.ts';

const ONLY_PEOPLE = { botsPerTable: 0, turnSec: 300 };

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  // No computer players, and long time limits for a slow browser.
  portal = await openPortal({ settings: { poker: ONLY_PEOPLE, draw: ONLY_PEOPLE } });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/**
 * Network errors that a page may report while a test keeps it offline.
 */
const lost = /ERR_INTERNET|WebSocket|ERR_FAILED/;
const open = (game = 'poker') =>
  openPage(`${portal.url}/games/${game}/index.html`, { allow: lost });
/**
 * Amounts have dots between the thousands, so "1.000" has to become 1000. Without the removal,
 * `Number` would read it as 1.
 */
const number = async ({ page }: Player, id: string) =>
  Number((await page.locator(id).textContent())?.replaceAll('.', ''));

const sit = async ({ page }: Player, table = 1) => {
  // Compares only the end of `data-t`, so the helper works whatever a game writes before the table
  // number.
  await page.click(`#tables [data-t$="${table}"]`);
  await page.click('#biOk');
  await page.waitForSelector('.seat.me > .who');
};

/** Returns the first player whose page shows the given element. */
const firstToShow = (part: string, ...players: Player[]): Promise<Player> =>
  Promise.any(
    players.map(async player => {
      // The other player's wait goes on and may time out later. `Promise.any` ignores that, and
      // fails only if no page shows the element.
      await player.page.waitForSelector(`${part}:not([hidden])`);
      await noticeChange(player.page);
      return player;
    }),
  );

test('poker: a hand survives a reload and a lost connection, and a player without chips can buy new ones', async () => {
  const [ana, dan] = [await open(), await open()];
  await sit(ana);
  await sit(dan);
  // Read after both have bought chips, so buying again at the end must bring the credit below this
  // value.
  const credit = await number(ana, '#credit');

  const first = await firstToShow('#actions', ana, dan);
  const second = first === ana ? dan : ana;
  // The reload happens during the player's own turn, and the page must offer the same actions
  // again.
  await first.page.reload();
  await firstToShow('#actions', first);
  // A double click only opens the raise panel.
  await first.page.locator('#aRaise').evaluate((button: HTMLElement) => {
    // Both clicks run in one go inside the page, so nothing can happen between them.
    button.click();
    button.click();
  });
  await first.page.click('[data-bet="allin"]');
  // Goes offline before the raise is confirmed, so this page misses the move and has to learn of
  // it after reconnecting.
  await second.context.setOffline(true);
  await second.page.waitForSelector('.barLine.urgent');
  await first.page.click('#aRaise');
  await second.context.setOffline(false);
  await firstToShow('#actions', second);
  await second.page.click('#aCall');

  await first.page.waitForSelector('.seat.win > .who');
  // With both players all in, no betting is left, so all five shared cards are dealt.
  expect(await first.page.locator('#board .card').count()).toBe(5);
  // Unless the pot is split, one of the players has no chips left.
  if ((await first.page.locator('.seat.win').count()) === 1) {
    const loser = await firstToShow('#modal', first, second);
    await loser.page.click('#mBtns .gold');
    // Cancels once: the player can still buy chips afterwards.
    await loser.page.click('#biCancel');
    await loser.page.click('#mBtns .gold');
    await loser.page.click('#biOk');
    await expect.poll(() => number(loser, '#credit')).toBeLessThan(credit);
  }
  await Promise.all([ana.close(), dan.close()]);
});

test('five-card draw: exchanges exactly the two selected cards', async () => {
  const [ana, dan] = [await open('draw'), await open('draw')];
  await sit(ana);
  await sit(dan);
  const cards = ({ page }: Player) =>
    page.locator('#mine .card').evaluateAll(all => all.map(card => card.dataset.c));

  // One call from each player ends the first betting round, and the exchange begins.
  for (let i = 0; i < 2; i++) await (await firstToShow('#actions', ana, dan)).page.click('#aCall');
  const first = await firstToShow('#drawHint', ana, dan);
  const held = await cards(first);
  // `nth-child` counts from 1, so the second and fifth cards are indexes 1 and 4 in the comparison
  // below.
  await first.page.click('#mine > :nth-child(2)');
  await first.page.click('#mine > :nth-child(5)');
  expect(await first.page.innerText('#aCall')).toMatch(/SCHIMBĂ 2/);
  await first.page.click('#aCall');
  // Waits for one exchanged card to change before the whole hand is compared, because the new
  // cards take a moment to arrive.
  await expect.poll(async () => (await cards(first))[1]).not.toBe(held[1]);
  const now = await cards(first);
  expect(now.map((card, i) => card === held[i])).toEqual([true, false, true, true, false]);
  await Promise.all([ana.close(), dan.close()]);
});

test.each([
  ['poker', 1366, 768],
  ['poker', 844, 390],
  ['draw', 1366, 768],
  ['draw', 844, 390],
  ['pokerlv', 1366, 768],
  ['pokerlv', 844, 390],
  ['pokerlive', 1366, 768],
  ['pokerlive', 844, 390],
])('%s, %i × %i: each action has its own place', async (game, width, height) => {
  const { page, close } = await openPage(`${portal.url}/games/${game}/index.html`, {
    width,
    height,
  });
  await page.waitForSelector('#tables .button');
  const { covered, before, after } = await page.evaluate(() => {
    const part = (id: string) => document.getElementById(id)!;
    const measure = (selector: string) =>
      [...document.querySelectorAll(selector)].map(each => each.getBoundingClientRect());
    // Shows the bars together, with or without the optional buttons, and returns the positions of
    // the others as text. If hiding a button moves one of these even slightly, the two texts
    // differ.
    const show = (all: boolean) => {
      for (const id of ['pre', 'actions', 'seatCtl']) part(id).hidden = false;
      for (const id of ['aRaise', 'btnAddChips']) part(id).hidden = !all;
      // Not every game needs to have all these buttons: the selector skips those that don't exist.
      return JSON.stringify(measure('#aFold, #aCall, #lvCall, #btnAway, #btnLeave'));
    };
    const before = show(true);
    const boxes = measure('#pre > .button');
    // Two rectangles overlap if each begins before the other ends, in both directions. Shared
    // edges don't count: a box that ends at 100 and a button that begins at 100 give `100 < 100`,
    // which is false.
    const covered = measure('.deeds > .button').filter(({ left, right, top, bottom }) =>
      boxes.some(
        box => box.left < right && left < box.right && box.top < bottom && top < box.bottom,
      ),
    );
    // The overlaps are measured by now, so hiding the optional buttons can't affect them.
    return { covered, before, after: show(false) };
  });
  expect(covered).toEqual([]);
  expect(after).toBe(before);
  await close();
});

test.each(['poker', 'pokerro', 'pokerlive'])(
  '%s: the buttons of a turn can be pressed as soon as they slide in',
  async game => {
    const address = `${portal.url}/games/${game}/index.html`;
    const { page, close } = await openPage(address, { animated: true });
    await page.waitForSelector('#tables .button');
    const { moving, missed } = await page.evaluate(() => {
      const bar = document.getElementById('actions')!;
      bar.hidden = false;
      const buttons = [...bar.querySelectorAll<HTMLElement>('.deeds > .button')];
      // Takes the centres while the bar is at rest, since this is where a player would aim.
      const centres = buttons.map(button => {
        const { x, y, width, height } = button.getBoundingClientRect();
        return { x: x + width / 2, y: y + height / 2 };
      });
      bar.classList.add('rise');
      // Measures again right after the class is set, at the start of the slide. A button counts as
      // missed if its resting centre lies outside its present box.
      const missed = buttons.filter((button, i) => {
        const { left, right, top, bottom } = button.getBoundingClientRect();
        const { x, y } = centres[i];
        return x < left || x > right || y < top || y > bottom;
      });
      return { moving: bar.getAnimations({ subtree: true }).length, missed: missed.length };
    });
    // Proves that an animation is running. Otherwise, buttons that never move would pass the next
    // check too.
    expect(moving).toBeGreaterThan(0);
    expect(missed).toBe(0);
    await close();
  },
);

test('live poker: check and call are separate buttons, and only the possible one is enabled', async () => {
  const [ana, dan] = [await open('pokerlive'), await open('pokerlive')];
  await sit(ana, 2);
  await sit(dan, 2);

  const first = await firstToShow('#actions', ana, dan);
  const second = first === ana ? dan : ana;
  // The first player still owes part of the blind, so checking isn't possible yet.
  expect(await first.page.isDisabled('#lvCheck')).toBe(true);
  expect(await first.page.innerText('#lvCall')).toMatch(/^CALL \d+$/);
  await first.page.click('#lvCall');
  await firstToShow('#actions', second);
  await second.page.click('#lvCheck');
  await expect.poll(() => first.page.locator('#board .card').count()).toBe(3);
  // With two players, the one who acted second before the flop acts first after it. Nobody has bet
  // yet, so there is nothing to call.
  await firstToShow('#actions', second);
  expect(await second.page.isDisabled('#lvCall')).toBe(true);
  // The key folds the hand, which makes the other player the winner.
  await second.page.keyboard.press('f');
  await first.page.waitForSelector('.seat.win.me > .who');
  await Promise.all([ana.close(), dan.close()]);
});

test('poker: Space calls after a click on another button, and presses a button reached with Tab', async () => {
  const [ana, dan] = [await open('draw'), await open('draw')];
  await sit(ana, 2);
  await sit(dan, 2);
  const { page } = await firstToShow('#actions', ana, dan);
  const chat = page.getByRole('button', { name: 'Chat', exact: true });
  await chat.click();
  await page.getByRole('button', { name: 'Închide chatul' }).click();
  // Tab marks the keyboard as the way of moving between buttons, so the following Space presses
  // the focused chat button.
  await page.keyboard.press('Tab');
  await chat.focus();
  await page.keyboard.press('Space');
  await page.locator('.soc-chat').waitFor();
  await page.getByRole('button', { name: 'Închide chatul' }).click();
  // The last press was a mouse click, so Space now calls. The actions disappear, and the chat must
  // stay closed.
  await page.keyboard.press('Space');
  await page.locator('#actions').waitFor({ state: 'hidden' });
  expect(await page.isVisible('.soc-chat')).toBe(false);
  await Promise.all([ana.close(), dan.close()]);
});

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

/**
 * Works in one direction only, so the test calls it once for each player to make them friends.
 */
async function befriend({ page }: Player, other: Player): Promise<void> {
  // The id comes from the other player's own page, as each page knows its own user. The profile
  // must be ready before it is read.
  const friend = await other.page.evaluate(async () => {
    await VeskProfile.ready();
    return VeskProfile.user()!.id;
  });
  await page.evaluate(async id => {
    const { base, token } = VeskProfile.connection();
    const headers = { authorization: `Bearer ${token}` };
    await fetch(`${base}/api/friends/${id}`, { method: 'POST', headers });
  }, friend);
}

test('poker table for friends: its owner can remove a player and close the table, which refunds the chips', async () => {
  const [ana, dan] = [await open(), await open()];
  const { page } = ana;
  await befriend(ana, dan);
  await befriend(dan, ana);
  await page.click('#pvNewBtn');
  // Read before the chips are bought, so that the refund can be compared with the full amount.
  const credit = await number(ana, '#credit');
  await page.check('#pvFr input');
  await page.click('#pvGo');
  await page.locator('#pvErr', { hasText: 'Bifează cel puțin 2' }).waitFor();
  // The first press only showed the hint about ticking at least 2. The second one goes on with a
  // single friend.
  await page.click('#pvGo');
  await page.click('#biOk');
  await page.waitForSelector('.seat.me > .who');
  expect(await number(ana, '#credit')).toBeLessThan(credit);

  // Ana sits out, so that no hand begins: during a hand, players can't leave the table at once.
  await page.click('#btnAway');
  await dan.page.click('#tables .priv .button');
  await dan.page.click('#biOk');
  await dan.page.click('#pvBtn');
  // Dan's panel is open when he is removed, so the test can check that it closes along with the
  // table.
  await dan.page.waitForSelector('#pvMng:not([hidden])');
  await page.click('#pvBtn');
  await page.click('#pvMBody .danger');
  await dan.page.waitForSelector('#lobby:not([hidden])');
  expect(await dan.page.isVisible('#pvMng')).toBe(false);

  await page.click('#pvMBtns .danger');
  await page.click('#mBtns .gold');
  await page.waitForSelector('#lobby:not([hidden])');
  // No hand was played, so the refund must restore exactly the credit from before the purchase.
  await expect.poll(() => number(ana, '#credit')).toBe(credit);
  await Promise.all([ana.close(), dan.close()]);
});
