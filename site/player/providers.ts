import { FAILED, readError } from '../../logic/portal/sign-in-errors.ts';
import { inPhoneApp, phonePlugin } from '../base/bridge.ts';
import { isHostSite } from '../base/host.ts';
import { invitedBy } from '../base/inviter.ts';
import { afterLeavingSeat, leaveSeat } from '../base/navigation.ts';
import { scope } from '../base/scope.ts';
import { device, tab } from '../base/storage.ts';
import { esc } from '../base/text.ts';
import { askAboutLink, inFrame, SIGNING_IN } from './handed-account.ts';
import { showNotice } from './notices.ts';
import { link, rememberMember } from './player.ts';
import { ApiError, rest, signIn } from './rest.ts';
import { setAside, settle } from './session.ts';
import { followSession, switchAccount } from './switch-account.ts';

// Google, Facebook and Apple sign-in. Pages of the game server handle the sign-in and create a code
// that can be exchanged once for a session. They pass the code to this page, to a popup window or
// to the phone app.

export type Provider = 'google' | 'facebook' | 'apple';

/**
 * Result of a sign-in that has just returned. `again`: the session has ended, and the player should
 * sign in again.
 */
type SignInNote = { ok: true } | { err: string; again?: true };

const WINDOW = 'vq_oauth';
const APP_LINK = 'ro.veskora.app://auth';
let note: SignInNote | null = null;
/** The session that the browser had when this page opened the popup. */
let storedBefore: string | null = null;

export async function oauth(provider: Provider): Promise<void> {
  const app = inPhoneApp();
  const ret = location.pathname + location.search;
  tab.write(SIGNING_IN, '1'); // a popup gets a copy when it opens
  // Browsers only allow a popup that opens during the click, so it opens before the request.
  const popup = inFrame() && !app ? openPopup() : null;
  storedBefore = device.read('veskora_token');
  let url: string;
  try {
    const body = {
      provider,
      app,
      popup: popup !== null || window.opener !== null,
      ret,
      ref: invitedBy(),
    };
    url = providerUrl(await rest('POST /api/auth/oauth/:provider', body));
  } catch (error) {
    popup?.close();
    throw error;
  }

  // Shows the server that this browser has started the sign-in. In the frames of other sites, browsers
  // don't keep the cookie: there, a player may have pressed the button without seeing it.
  const code = new URL(url).searchParams.get('cod');
  const [prefix, secure] = location.protocol === 'https:' ? ['__Host-', '; secure'] : ['', ''];
  // biome-ignore lint/suspicious/noDocumentCookie: not all browsers have `cookieStore`
  document.cookie = `${prefix}vq_sign_in=${code}; path=/; samesite=lax${secure}`;

  // In the app and with a popup, this page stays open and its match goes on. Otherwise the player
  // has to leave the table first.
  if (app && scope.VeskFx) scope.VeskFx.openExternal(url);
  else if (popup && !popup.closed) popup.location.href = url;
  else
    await afterLeavingSeat(() => {
      if (inFrame() && !app) leaveFrame(url);
      else location.href = url;
    });
}

function providerUrl(reply: { url?: string } | undefined): string {
  const url = new URL(reply?.url ?? '', location.href);
  if (!reply?.url || !/^https?:$/.test(url.protocol)) throw new ApiError('address', FAILED);
  return url.href;
}

function openPopup(): Window | null {
  const [width, height] = [520, 680];
  const left = Math.max(0, (screen.availWidth - width) / 2);
  const top = Math.max(0, (screen.availHeight - height) / 2);
  return window.open('', WINDOW, `width=${width},height=${height},left=${left},top=${top}`);
}

function leaveFrame(url: string): void {
  try {
    window.top!.location.href = url;
  } catch {
    location.href = url;
  }
}

/** Completes a sign-in that returned to this page, and removes its parameters from the address. */
export async function takeReturningSignIn(): Promise<void> {
  const url = new URL(location.href);
  const code = url.searchParams.get('authcode');
  const failure = url.searchParams.get('autherr');
  if (code === null && failure === null) return;
  url.searchParams.delete('authcode');
  url.searchParams.delete('autherr');
  history.replaceState(history.state, '', url);
  if (failure !== null) {
    note = { err: readError(failure) };
    return;
  }

  // The host site shows the result of the sign-in itself.
  const quiet = isHostSite(document.referrer) || url.searchParams.has('back');
  try {
    if ((await askAboutLink(code!)) === 'refused') return;
    rememberMember(true); // the exchange may register the guest, as in `register`
    await signIn('POST /api/auth/oauth/exchange', { code: code!, app: false });
    if (!quiet) note = { ok: true };
  } catch (error) {
    if (!quiet) note = { err: (error as Error).message };
  }
  if (note && 'ok' in note && window.name === WINDOW && isOpenerSignedIn()) {
    window.opener.postMessage({ type: 'vq-auth-done' }, location.origin);
    setTimeout(() => window.close(), 150);
  }
}

/**
 * Returns whether the page that opened this popup has the new session, too. For frames of other sites,
 * browsers keep a separate storage: there, only the popup can show the player the account.
 */
function isOpenerSignedIn(): boolean {
  try {
    return window.opener.localStorage.veskora_token === link.token;
  } catch {
    return false;
  }
}

/** Returns the result of the latest sign-in. Each result is returned only once. */
export function takeNote(): SignInNote | null {
  const taken = note;
  note = null;
  if (taken || tab.read('vq_auth_ok') !== '1') return taken;
  tab.remove('vq_auth_ok');
  return { ok: true };
}

export function noteSignedOut(): void {
  note = { err: 'Ai fost deconectat. Intră din nou în cont ca să joci mai departe.', again: true };
}

export function signInFailed(message?: string): void {
  const html = esc(message || FAILED);
  showNotice({ label: 'CONT', name: '!', color: '#ff6a6a', html });
}

// The popup sends this message after a successful sign-in.
addEventListener('message', async ({ origin, data }) => {
  if (origin !== location.origin || data?.type !== 'vq-auth-done') return;
  // A guest who has just registered keeps the account and the seat. Before another account opens, the
  // player has to leave the table.
  const stored = device.read('veskora_token');
  if (stored && (await followSession(stored))) {
    location.reload();
    return;
  }
  const isNew = stored && stored !== storedBefore;
  // The player may close the page instead of answering, without knowing of the other account.
  if (isNew) setAside(stored, storedBefore ?? link.token!);
  const leaves = await leaveSeat();
  if (isNew) settle(leaves);
  if (leaves) location.reload();
});

async function takeAppLink(address: string, started: () => Promise<unknown>): Promise<void> {
  if (!address.startsWith(APP_LINK)) return;
  const query = new URL(address).searchParams;
  const code = query.get('code');
  if (!code) {
    if (query.has('err')) signInFailed(readError(query.get('err')));
    return;
  }
  // Wait for the page's start: the exchange needs the server's address, and the current guest,
  // whose credit the new account takes over.
  await started().catch(() => {});
  try {
    if ((await askAboutLink(code)) === 'refused') return;
    const reply = await rest('POST /api/auth/oauth/exchange', { code }, { ignoreRecords: true });
    if (!(await switchAccount(reply))) return;
    tab.write('vq_auth_ok', '1');
    location.reload();
  } catch (error) {
    signInFailed((error as Error).message);
  }
}

/** Signs in through links that open the phone app. `started` resolves when the page has started. */
export async function listenToAppLinks(started: () => Promise<unknown>): Promise<void> {
  const app = phonePlugin('app');
  if (!app) return;
  app.on('link', ({ url }) => void takeAppLink(url, started));
  // The app reports its launch link again after every page load, but each code works only once.
  const launch = (await app.launchLink())?.url;
  if (!launch || launch === device.read('vq_last_auth_url')) return;
  device.write('vq_last_auth_url', launch);
  await takeAppLink(launch, started);
}
