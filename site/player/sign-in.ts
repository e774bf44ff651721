import { invitedBy } from '../base/inviter.ts';
import { refresh } from './account-data.ts';
import { returnTarget } from './arrival.ts';
import { prof, rememberMember } from './player.ts';
import { raise } from './player-events.ts';
import { oauth, takeNote } from './providers.ts';
import { rest, signIn } from './rest.ts';
import { forgetToken, signOut } from './session.ts';
import { switchAccount } from './switch-account.ts';

/** Creates an account. The reply's `verifySent` says whether a confirmation e-mail was sent. */
const register = (email: string, password: string, name: string) => {
  // The server ends the guest's session. If the page is reloaded before the reply arrives, it then
  // asks the player to sign in. If the server refuses, the next reply with the account corrects this.
  rememberMember(true);
  return signIn('POST /api/auth/register', {
    email,
    password,
    name,
    ref: invitedBy(),
    ...returnTarget(),
  });
};

/** Signs in. Returns false if the player chose to stay at the table, in the current account. */
const login = async (email: string, password: string): Promise<boolean> =>
  switchAccount(await rest('POST /api/auth/login', { email, password }, { ignoreRecords: true }));

const changePassword = (oldPassword: string, newPassword: string) =>
  signIn('POST /api/auth/password', { oldPassword, newPassword });

/** Deletes the account. `confirm` is the word that the player typed; the server checks it. */
async function deleteAccount(confirm: string): Promise<void> {
  await rest('GET /api/me');
  await rest('POST /api/auth/delete', { confirm }).catch(error => {
    // The session was valid a moment ago, so 401 means that the account is already deleted: the
    // first response was lost and the request was repeated.
    if (error.status !== 401) throw error;
  });
  forgetToken();
}

const forgot = (email: string) => rest('POST /api/auth/forgot', { email });

async function resendVerify() {
  const reply = await rest('POST /api/auth/verify/resend', returnTarget());
  // The address has been confirmed meanwhile, for example on the phone.
  if (reply.already) await refresh(true);
  return reply;
}

async function newsletter() {
  const reply = await rest('POST /api/newsletter', { consent: true }, { queue: true });
  raise('profile', { credit: prof.credit });
  return reply;
}

export const auth = {
  register,
  login,
  oauth,
  takeNote,
  changePassword,
  deleteAccount,
  forgot,
  resendVerify,
  newsletter,
  logout: signOut,
};
