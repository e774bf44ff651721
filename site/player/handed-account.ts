import type { Reply } from '../../logic/portal/calls.ts';
import { isFromTrustedSite, isInTrustedFrame } from '../base/host.ts';
import { tab } from '../base/storage.ts';
import { fmt } from '../base/text.ts';
import { block } from './blocker.ts';
import { link } from './player.ts';
import { rest, signIn } from './rest.ts';

// The host site and partner sites can open a page for a player who is signed in there: the page's address
// then contains a sign-in code or a session token. With an attacker's link, the player would go on in the
// attacker's account without noticing. So links from elsewhere open no account, and the page asks before a
// link opens another one.

type Owner = Reply<'POST /api/auth/handoff/owner'>;

/** Set in the tab's storage once the player has begun to sign in with a provider there. */
export const SIGNING_IN = 'vq_signing_in';

export const inFrame = (): boolean => window.top !== window.self;

/**
 * Finds out whether a link's code or token opens another account, and asks the player if it does.
 * Returns undefined if it doesn't. In their own frames, the host site and partner sites may sign in a player
 * who has no account in this browser without a question (`isUnasked`). In a window, the page can't tell who
 * has chosen its address: after a link of theirs (`isTrusted`), another site may have redirected the browser.
 */
export async function askAboutLink(
  code: string,
  isUnasked = isInTrustedFrame(),
  isTrusted = isFromTrustedSite(),
): Promise<'accepted' | 'refused' | undefined> {
  const begunHere = tab.read(SIGNING_IN) !== null;
  const owner = await rest('POST /api/auth/handoff/owner', { code, begunHere });
  if (!owner?.offered) return undefined;
  // In any other frame, the question could also lie unseen under a stranger's button.
  if ((owner.handedOver || inFrame()) && !isTrusted) return 'refused';
  if (isUnasked && !owner.current) return 'accepted';
  return (await ask(owner)) ? 'accepted' : 'refused';
}

/** All signs but letters, digits and a few others. Many of them look like a quotation mark. */
const UNCLEAR = /[^\p{Script=Latin}\p{Script=Cyrillic}\p{Script=Greek}\p{Nd} .-]/gu;
/** Returns the name in quotation marks. It can't end them and go on as the portal's own text. */
const quoted = (name: string): string => `„${name.normalize('NFC').replace(UNCLEAR, '')}”`;

const ask = ({ offered, current }: Owner): Promise<boolean> =>
  new Promise(decide => {
    const now = current
      ? `Acum joci ca ${quoted(current.name)}, cu ${fmt(current.credit)} credite. `
      : '';
    block(
      'ALT CONT?',
      `${now}Linkul deschide contul cu numele ${quoted(offered!.name)} și ${fmt(offered!.credit)} credite. Deschide-l numai dacă este al tău.`,
      () => decide(false),
      'NU',
      ['DESCHIDE CONTUL', () => decide(true)],
    );
  });

/** Opens the account whose session token was in the page's address, unless the player refuses. */
export async function takeHandedToken(): Promise<void> {
  // The token stays in the tab's storage until the player has answered, also if the page is
  // reloaded meanwhile.
  const token = tab.read('vq_handed');
  if (!token) return;
  const isUnasked = tab.read('vq_handed_framed') === '1';
  if ((await askAboutLink(token, isUnasked, true)) === 'accepted') await openOwnSession(token);
  tab.remove('vq_handed');
}

/**
 * Signs in to the token's account with a new session. The sender of the link also knows the token,
 * and would keep access after a guest has registered, because the session that registers stays valid.
 */
async function openOwnSession(token: string): Promise<void> {
  link.token = token;
  const { code } = await rest('POST /api/auth/handoff');
  link.token = null; // with the sender's token, the server would only return the same session
  await signIn('POST /api/auth/oauth/exchange', { code });
}
