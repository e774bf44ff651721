import type { FastifyInstance } from 'fastify';
import { accountCalls } from './accounts/account.ts';
import { openAttempts } from './accounts/attempts.ts';
import { bonusCalls } from './accounts/bonuses.ts';
import { loginCalls } from './accounts/login.ts';
import { notePages } from './accounts/notes.ts';
import { openPages } from './accounts/pages.ts';
import { providerCalls } from './accounts/providers.ts';
import { registerCalls } from './accounts/register.ts';
import { startCalls } from './accounts/start.ts';
import { openApi } from './api.ts';
import { gameCalls } from './games/actions.ts';
import { pinballCalls } from './games/pinball.ts';
import type { House } from './house.ts';
import { adCalls } from './lobby/ads.ts';
import { lobbyCalls } from './lobby/games.ts';
import { friendCalls } from './social/friends.ts';
import { inviteCalls } from './social/invites.ts';
import { messageCalls } from './social/messages.ts';
import { tellFriends } from './social/presence.ts';
import { pushCalls } from './social/push.ts';

/** Everything that pages may ask over HTTP. */
export function openCalls(app: FastifyInstance, house: House): void {
  const api = openApi(app, house);
  const pages = openPages(app);
  const attempts = openAttempts(house.now);

  startCalls(api, house);
  registerCalls(api, pages, house, attempts);
  loginCalls(api, pages, house, attempts);
  providerCalls(api, pages, house);
  bonusCalls(api, house);
  accountCalls(api, house);
  notePages(pages);

  friendCalls(api, house);
  inviteCalls(api, house);
  messageCalls(api, house);
  pushCalls(api, house);
  tellFriends(house);

  lobbyCalls(api, house);
  adCalls(api, pages, house);
  gameCalls(api, house);
  pinballCalls(api, house);
}
