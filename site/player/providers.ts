import { inPhoneApp, phonePlugin } from '../base/bridge.ts';
import { isHostSite } from '../base/host.ts';
import { leaveSeat, unlessSeated } from '../base/leave.ts';
import { scope } from '../base/scope.ts';
import { device, tab } from '../base/storage.ts';
import { esc } from '../base/text.ts';
import { invitedBy } from './arrival.ts';
import { changeOver } from './change-over.ts';
import { showNotice } from './notices.ts';
import { keepToken, link } from './player.ts';
import { ApiError, rest, signIn } from './rest.ts';

// Signing in with another account. The game server's own pages do it and come back with a code
// that is good for one exchange: to this page, to a small window, or to the phone app's link.

export type Provider = 'google' | 'facebook' | 'apple';

/** How a sign-in that has just returned went, or that one ended: `again` asks for a new one. */
type SignInNote = { ok: true } | { err: string; again?: true };

const WINDOW = 'vq_oauth';
const APP_LINK = 'ro.veskora.app://auth';
let note: SignInNote | null = null;

const inFrame = (): boolean => window.top !== window.self;

export async function oauth(provider: Provider): Promise<void> {
  const app = inPhoneApp();
  const ret = location.pathname + location.search;
  // Browsers allow a new window only within the click itself.
  const small = inFrame() && !app ? openSmallWindow() : null;
  let url: string;
  try {
    const body = { provider, app, ret, ref: invitedBy() };
    url = outside(await rest('POST /api/auth/oauth/:provider', body));
  } catch (error) {
    small?.close();
    throw error;
  }

  // Where this page stays, its match goes on until the sign-in returns.
  if (app && scope.VeskFx) scope.VeskFx.openExternal(url);
  else if (small && !small.closed) small.location.href = url;
  else
    await unlessSeated(() => {
      if (inFrame() && !app) leaveFrame(url);
      else location.href = url;
    });
}

function outside(reply: { url?: string } | undefined): string {
  const url = new URL(reply?.url ?? '', location.href);
  if (!reply?.url || !/^https?:$/.test(url.protocol))
    throw new ApiError('address', 'Autentificare eșuată.');
  return url.href;
}

function openSmallWindow(): Window | null {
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

/** Takes a sign-in that came back to this page out of its address. */
export async function takeReturningSignIn(): Promise<void> {
  const url = new URL(location.href);
  const code = url.searchParams.get('authcode');
  const failure = url.searchParams.get('autherr');
  if (code === null && failure === null) return;
  url.searchParams.delete('authcode');
  url.searchParams.delete('autherr');
  history.replaceState(history.state, '', url);
  if (failure !== null) {
    note = { err: failure };
    return;
  }

  // The host site tells its players itself.
  const quiet = isHostSite(document.referrer) || url.searchParams.has('back');
  try {
    await signIn('POST /api/auth/oauth/exchange', { code: code! });
    if (!quiet) note = { ok: true };
  } catch (error) {
    if (!quiet) note = { err: (error as Error).message };
  }
  if (note && 'ok' in note && window.name === WINDOW && window.opener) {
    window.opener.postMessage({ type: 'vq-auth-done' }, location.origin);
    setTimeout(() => window.close(), 150);
  }
}

/** The outcome of a sign-in that has just returned, told once. */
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
  const html = esc(message || 'Autentificare eșuată.');
  showNotice({ label: 'CONT', name: '!', color: '#ff6a6a', html });
}

// The small window has signed in for the page that opened it.
addEventListener('message', async ({ origin, data }) => {
  if (origin !== location.origin || data?.type !== 'vq-auth-done') return;
  const before = link.user;
  await rest('GET /api/me').catch(() => {});
  // A guest who has become that account keeps the seat.
  if (before?.guest !== link.user?.guest || (await leaveSeat())) location.reload();
  // Whoever plays on stays in the present account, also after a reload.
  else if (link.token) keepToken(link.token);
});

async function takeAppLink(address: string, started: () => Promise<unknown>): Promise<void> {
  if (!address.startsWith(APP_LINK)) return;
  const query = new URL(address).searchParams;
  const code = query.get('code');
  if (!code) {
    if (query.has('err')) signInFailed(query.get('err')!);
    return;
  }
  // Only then the server is known, and the guest whose credit the new account takes over.
  await started().catch(() => {});
  try {
    const reply = await rest('POST /api/auth/oauth/exchange', { code }, { apart: true });
    if (!(await changeOver(reply))) return;
    tab.write('vq_auth_ok', '1');
    location.reload();
  } catch (error) {
    signInFailed((error as Error).message);
  }
}

/** Signs in by the links that open the phone app, once the page has `started`. */
export async function listenToAppLinks(started: () => Promise<unknown>): Promise<void> {
  const app = phonePlugin('app');
  if (!app) return;
  app.on('link', ({ url }) => void takeAppLink(url, started));
  // The app reports the link it was started by after every page load, but a code works once.
  const launch = (await app.launchLink())?.url;
  if (!launch || launch === device.read('vq_last_auth_url')) return;
  device.write('vq_last_auth_url', launch);
  await takeAppLink(launch, started);
}
