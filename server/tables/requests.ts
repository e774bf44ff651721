import type { Socket } from 'socket.io';
import { Refusal } from '../../logic/base/error.ts';
import { fieldOf, record } from '../../logic/base/input.ts';
import { readRecord } from '../base/input.ts';
import type { Services } from '../services.ts';
import { rememberAnswers } from '../web/idempotency.ts';
import type { Client, GameNamespace } from './namespace.ts';

/**
 * Handles the realtime requests of a namespace. A request with an id is executed only once.
 * If a request is refused, the reply contains a message for the player.
 */
export function openRequests({ players, settings, store }: Services) {
  // With long polling, browsers may repeat a request after a network error; remembered answers keep
  // a buy-in from being charged twice.
  const once = rememberAnswers();

  /**
   * Checks the account at each request, because the player may have been blocked or signed out
   * since the page connected.
   */
  function checkAccount(socket: Socket): void {
    const player = players.byToken(fieldOf(socket.handshake.auth, 'token'));
    if (!player) throw new Refusal('Sesiune necunoscută.');
    if (player.banned !== null) throw new Refusal('Contul a fost blocat.');
    const { on, message } = settings.all().maintenance;
    if (on && player.role !== 'admin') throw new Refusal(message);
  }

  return (socket: Socket, client: Client, requests: GameNamespace['requests']): void => {
    for (const [request, handle] of Object.entries(requests)) {
      socket.on(request, async (...sent: unknown[]) => {
        const reply = sent.at(-1);
        const act = () =>
          attempt(() => {
            checkAccount(socket);
            return handle(client, readRecord(sent[0]));
          });
        const answer = await once(client.player.id, fieldOf(sent[0], 'call'), act);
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
