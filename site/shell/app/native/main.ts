import { phonePlugin } from '../../../base/bridge.ts';
import { afterLeavingSeat, goHome, leaveForLobby } from '../../../base/navigation.ts';
import { scope } from '../../../base/scope.ts';
import { VeskProfile } from '../../../player/profile.ts';
import { BONUS_NOTICE, openBonusChannel, planBonus } from './bonus-notice.ts';
import { notifyAboutFriend, openFriendsChannel, openTable } from './friend-notices.ts';
import { active, enable, sendToken, startPush } from './push.ts';

// Connects the pages with the phone app. Calls to the phone may fail; the page then continues.

const MINUTE = 60_000;

declare module '../../../base/scope.ts' {
  interface PageScope {
    /** Push notifications that the game server sends to the phone app. */
    VeskPushNative?: { active(): Promise<boolean>; enable(): Promise<boolean> };
  }
}

phonePlugin('statusBar')
  ?.hide()
  .catch(() => {});

const app = phonePlugin('app');
app?.on('back', () => {
  if (!scope.VESK_IN_APP) app.exit();
  else void leaveForLobby();
});

function startNotices(): void {
  const notices = phonePlugin('notices');
  if (!notices) return;
  openBonusChannel(notices);
  openFriendsChannel(notices);
  notices.on('tap', ({ id, data }) => {
    // The notification about the bonus leads to the lobby, all others to a game or table.
    if (id !== BONUS_NOTICE) openTable(data);
    else if (scope.VESK_IN_APP) void afterLeavingSeat(goHome);
  });
  const plan = () => void planBonus(notices);
  const planIn = (ms: number) => () => void setTimeout(plan, ms);

  scope.VeskPushNative = { active, enable };
  addEventListener('vq-prefs', planIn(100));

  VeskProfile.ready().then(
    () => {
      VeskProfile.on('friendOnline', news => notifyAboutFriend(notices, 'friend', news));
      VeskProfile.on('invite', news => notifyAboutFriend(notices, 'invite', news));
      VeskProfile.on('profile', sendToken);
      VeskProfile.on('profile', planIn(300));
      VeskProfile.on('settings', planIn(300));
      VeskProfile.on('timedBonus', planIn(300));
      startPush(false).catch(() => {});
      setInterval(plan, MINUTE);
      plan();
    },
    () => {
      // If the account can't be loaded, an error message already covers the page.
    },
  );
}

startNotices();
