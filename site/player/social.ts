import type { Conversation, InviteReply, Message, Notice } from '../../logic/portal/account.ts';
import { inviteLink } from './invite-link.ts';
import { rest } from './rest.ts';

// Friends, messages, invitations and the registration for phone notices.

const part = (id: number | string): string => encodeURIComponent(id);

/** Calls a friend to the open game. `push`: a phone notice reached the friend. */
export const invite = (userId: number) =>
  rest<{ push?: boolean; offline?: boolean }>('POST', `/api/friends/${part(userId)}/invite`, {
    url: inviteLink({ noRef: true }),
  });

export const inbox = () =>
  rest<{ conversations: Conversation[]; notices: Notice[] }>('GET', '/api/inbox');

export const messages = (id: number) =>
  rest<{ friend: { name: string; online: boolean }; messages: Message[] }>(
    'GET',
    `/api/messages/${part(id)}`,
  );

export const sendMessage = (id: number, text: string) =>
  rest<{ msg: Message }>('POST', `/api/messages/${part(id)}`, { text });

export const readNotices = () => rest('POST', '/api/inbox/read', {});

export const inviteReply = (msgId: number, accept: boolean) =>
  rest<InviteReply>('POST', `/api/invites/${part(msgId)}/reply`, { accept });

export const referrals = () =>
  rest<{ bonus: number; joined: number; paid: number; earned: number }>('GET', '/api/referrals');

export type PushTarget = { kind: 'web'; sub: unknown } | { kind: 'fcm'; token: string };

export const pushSub = (target: PushTarget) => rest('POST', '/api/push/sub', target);

export const pushMe = () => rest<{ devices: unknown }>('GET', '/api/push/me');
