import { VeskRules } from '../../logic/portal/rules.ts';
import { scope } from '../base/scope.ts';
import { refresh } from './account-data.ts';
import { announcements, markSeen } from './announcements.ts';
import { block } from './blocker.ts';
import {
  claimTimedBonus,
  claimWelcome,
  now,
  setName,
  timedBonus,
  welcomeBonus,
} from './bonuses.ts';
import { localCredit, reloadDemo, reset, saveDemo } from './demo.ts';
import { barbut, craps, pinball, sicbo, slot, stud, trio, vpoker } from './game-actions.ts';
import { pageOf } from './invitations.ts';
import { inviteLink } from './invite-link.ts';
import { friendSet, peopleHTML } from './known-friends.ts';
import { showNotice } from './notices.ts';
import { link, type Prof, prof } from './player.ts';
import { on } from './player-events.ts';
import { keepPrefs } from './prefs.ts';
import { socialButtons } from './provider-buttons.ts';
import { connection } from './realtime.ts';
import { auth } from './sign-in.ts';
import * as social from './social-requests.ts';
import { ready } from './start.ts';

/** Stores the preferences and, in demo mode, the player's record. */
function save(): void {
  keepPrefs(prof);
  if (link.mode !== 'local') return;
  reloadDemo();
  saveDemo();
}

/** Sets the credit that a table or tournament has reported. */
function takeCredit(credit: number): void {
  prof.credit = credit;
}

/** The interface through which pages reach the player, the credit, the settings and the server. */
export const VeskProfile = {
  ready,
  refresh,
  get: (): Prof => prof,
  takeCredit,
  save,
  on,
  user: () => link.user,
  settings: () => link.settings,
  inviteLink,
  referrals: social.referrals,
  games: () => link.games,
  authConfig: () => link.auth,
  announcements,
  markSeen,
  get LEVELS() {
    return link.settings.levels;
  },
  levelInfo: () => VeskRules.levelInfo(link.settings, prof.level),
  maxBet: () => VeskRules.maxBet(link.settings, prof.level),
  progress: () => VeskRules.progress(link.settings, prof),
  now,
  timedBonus,
  welcomeBonus,
  claimWelcome,
  claimTimedBonus,
  setName,
  game: slot,
  vpoker,
  stud,
  trio,
  craps,
  barbut,
  pinball,
  sicbo,
  invite: social.invite,
  apiBase: () => link.base,
  authToken: () => link.token,
  pushSub: social.pushSub,
  pushMe: social.pushMe,
  friendSet,
  peopleHTML,
  inbox: social.inbox,
  messages: social.messages,
  sendMessage: social.sendMessage,
  readNotices: social.readNotices,
  inviteReply: social.inviteReply,
  toast: showNotice,
  gameHref: pageOf,
  connection: () => ({ base: link.base, token: link.token }),
  localCredit,
  reset,
  auth,
  blocker: block,
  socialButtons,
  get mode() {
    return link.mode;
  },
  get offline() {
    return link.offline;
  },
  get io() {
    return connection();
  },
};

declare module '../base/scope.ts' {
  interface PageScope {
    VeskProfile?: typeof VeskProfile;
  }
}
scope.VeskProfile = VeskProfile;
