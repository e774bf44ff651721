import type { FastifyInstance } from 'fastify';
import { accountCalls } from './accounts/account-page.ts';
import { bonusCalls } from './accounts/bonuses.ts';
import { infoPages } from './accounts/info-pages.ts';
import { loginCalls } from './accounts/login.ts';
import { providerCalls } from './accounts/providers.ts';
import { registrationCalls } from './accounts/register.ts';
import { startupCalls } from './accounts/startup.ts';
import { separateWindows } from './accounts/windows.ts';
import { pinballCalls } from './games/pinball.ts';
import { slotAndHouseCalls } from './games/slot-and-house-calls.ts';
import { adCalls } from './lobby/ads.ts';
import { lobbyCalls } from './lobby/lobby.ts';
import type { Services } from './services.ts';
import { friendCalls } from './social/friends.ts';
import { inviteCalls } from './social/invites.ts';
import { messageCalls } from './social/messages.ts';
import { notifyFriends } from './social/presence.ts';
import { pushCalls } from './social/push.ts';
import { createApi } from './web/api.ts';
import { openPages } from './web/pages.ts';

/** Registers all REST routes. */
export function registerRoutes(app: FastifyInstance, services: Services): void {
  separateWindows(app, services);
  const api = createApi(app, services);
  const pages = openPages(app);

  startupCalls(api, services);
  registrationCalls(api, pages, services);
  loginCalls(api, pages, services);
  providerCalls(api, pages, services);
  bonusCalls(api, services);
  accountCalls(api, services);
  infoPages(pages);

  friendCalls(api, services);
  inviteCalls(api, services);
  messageCalls(api, services);
  pushCalls(api, services);
  notifyFriends(services);

  lobbyCalls(api, services);
  adCalls(api, pages, services);
  slotAndHouseCalls(api, services);
  pinballCalls(api, services);
}
