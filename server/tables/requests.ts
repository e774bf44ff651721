import type { Socket } from 'socket.io';
import { Refusal } from '../../logic/base/error.ts';
import { fieldOf, record } from '../../logic/base/input.ts';
import { readRecord } from '../base/input.ts';
import type { Services } from '../services.ts';
import { rememberAnswers } from '../web/idempotency.ts';
import type { Space, Visitor } from './space.ts';

/** Answers the realtime requests of a namespace's pages: each once, and with a sentence where refused. */
export function openRequests({ players, settings, store }: Services) {
  // Some connections are made of single calls, which browsers repeat: nobody buys in twice.
  const once = rememberAnswers();

  /** Since the page connected, the account may have been blocked or its sign-in ended. */
  function checkAccount(socket: Socket): void {
    const player = players.byToken(fieldOf(socket.handshake.auth, 'token'));
    if (!player) throw new Refusal('Sesiune necunoscută.');
    if (player.banned !== null) throw new Refusal('Contul a fost blocat.');
    const { on, message } = settings.all().maintenance;
    if (on && player.role !== 'admin') throw new Refusal(message);
  }

  return (socket: Socket, visitor: Visitor, requests: Space['requests']): void => {
    for (const [request, handle] of Object.entries(requests)) {
      socket.on(request, async (...sent: unknown[]) => {
        const reply = sent.at(-1);
        const act = () =>
          attempt(() => {
            checkAccount(socket);
            return handle(visitor, readRecord(sent[0]));
          });
        const answer = await once(visitor.player.id, fieldOf(sent[0], 'call'), act);
        if (typeof reply === 'function') store.whenSafe(() => reply(answer));
      });
    }
  };
}

async function attempt(work: () => unknown): Promise<object> {
  try {
    return { ok: true, ...record(await work()) };
  } catch (error) {
    if (error instanceof Refusal) return { ok: false, error: error.message };
    console.error(error);
    return { ok: false, error: 'Ceva nu a mers. Încearcă din nou.' };
  }
}
