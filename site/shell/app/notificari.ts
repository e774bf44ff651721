import './notificari.css';
import { need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { urlOf } from '../../base/host.ts';
import { device } from '../../base/storage.ts';
import { VeskPushWeb } from './web-push.ts';

const button = need<HTMLButtonElement>('btnNotices');
const status = need('status');
button.replaceChildren(...withEmoji(button.textContent));

function say(text: string, kind: '' | 'good' | 'bad' = ''): void {
  status.textContent = text;
  status.className = kind;
}

const token = new URLSearchParams(location.hash.slice(1)).get('t') ?? '';
try {
  history.replaceState(null, '', location.pathname);
} catch {
  // If the token can't be removed from the address bar, notifications can still be switched on.
}

/** Returns the token of the game that opened this page, if the page was opened by the portal. */
function tokenOfOpener(): string | undefined {
  try {
    return window.opener?.VeskProfile?.authToken();
  } catch {
    return undefined; // the opener is a page of another site
  }
}

const isFromGame = urlOf(document.referrer)?.origin === location.origin;

/**
 * Returns the session token for the account that gets the notifications. Anybody can send a link to
 * this page with the token of another account, whose messages the player would then get. So the
 * link's token counts only if nobody has signed in on this device and a game has opened this page. A game in
 * a frame may have another account than this page.
 */
const accountToken = (): string =>
  tokenOfOpener() || device.read('veskora_token') || (isFromGame ? token : '');

const obstacle =
  token && accountToken()
    ? VeskPushWeb.whyNot()
    : 'Deschide pagina aceasta din joc: Prieteni → Notificări pe telefon.';
if (obstacle) {
  say(obstacle, 'bad');
  button.disabled = true;
}

button.addEventListener('click', async () => {
  button.disabled = true;
  say('Un moment…');
  try {
    await VeskPushWeb.enable(location.origin, accountToken());
  } catch (error) {
    say((error as Error).message || 'Nu a mers.', 'bad');
    button.disabled = false;
    return;
  }
  say('✔ Gata! De acum primești notificări pe acest dispozitiv.', 'good');
  // Any site may receive this message: it contains nothing secret, and the opener may be a game in
  // another site's frame.
  window.opener?.postMessage({ vq: 'push', ok: true }, '*');
  setTimeout(() => window.close(), 2500);
});
