import { closeBrowser } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';
import { LOBBY, register, TABLE, visit } from './kit/visit.ts';

// `npx tsx tests/screenshots.ts` takes the pictures for the documentation from the last build.

const portal = await openPortal({ settings: { sah: { botWaitSec: 1 } } });
const size = { width: 1366, height: 768, animated: true };

const lobby = await visit(portal.url + LOBBY, size);
await register(lobby, 'Ana');
const save = (name: string) =>
  lobby.page.screenshot({ path: `docs/pictures/${name}.jpg`, type: 'jpeg', quality: 80 });
await lobby.page.waitForTimeout(3000); // until the pictures have faded in
await save('lobby');

await lobby.page.goto(portal.url + TABLE);
await lobby.page.locator('#tables [data-t]').first().click();
await lobby.page.getByText('Mută:').waitFor();
await lobby.page.waitForTimeout(1000); // until the first move is announced
await save('chess');

await lobby.close();
await closeBrowser();
await portal.close();
