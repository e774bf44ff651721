import { VeskProfile } from '../account/profile.ts';
import { el } from '../base/dom.ts';
import { scope } from '../base/scope.ts';
import type { Hub } from './hub.ts';

// One namespace of the game server, as the table screens talk to it.

/** Every answer says whether the server did it; a refusal carries a sentence for the player. */
export type Reply<Fields = object> = ({ ok: true } & Fields) | { ok: false; error?: string };

export interface TableNews<State> {
  online: boolean;
  state: State;
  lobby: { tables: never[] };
  left: { tourney?: boolean };
  seated: { id: string; fromQueue?: boolean };
  chat: ChatLine;
  chatHistory: ChatLine[];
}

export type ChatLine =
  | { pid: number | string | null; name: string; text: string; ts: number }
  | { system: true; text: string };

const ANSWER_MS = 10_000;
const SILENT = { ok: false, error: 'Serverul nu răspunde.' } as const;

/** The server's own client script; the account link may have loaded it already. */
function loadClient(base: string): Promise<boolean> {
  if (scope.io) return Promise.resolve(true);
  return new Promise(done => {
    const src = `${base}/socket.io/socket.io.js`;
    const script = el('script', { src, async: true });
    script.onload = () => done(Boolean(scope.io));
    script.onerror = () => done(false);
    document.head.append(script);
  });
}

/** Opens a namespace and passes its news, of which some games have further ones, to the hub. */
export function remoteTables<News extends TableNews<unknown>>(
  namespace: string,
  hub: Hub<News>,
  further: (keyof News & string)[] = [],
) {
  const { base, token } = VeskProfile.connection();
  let shown: string | null = null;

  const opening = loadClient(base).then(loaded => {
    if (!loaded || !scope.io) return undefined;
    const socket = scope.io(`${base || location.origin}/${namespace}`, {
      auth: { token },
      transports: ['websocket', 'polling'],
    });
    socket.on('connect', () => {
      hub.emit('online', true as never);
      if (shown !== null)
        void request<{ state: unknown }>('watch', { id: shown }).then(reply => {
          if (reply.ok) hub.emit('state', reply.state as never);
        });
    });
    socket.on('disconnect', () => hub.emit('online', false as never));
    const news = ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory', ...further] as const;
    for (const event of news) socket.on(event, (data: unknown) => hub.emit(event, data as never));
    return socket;
  });

  async function request<Fields>(event: string, data: object = {}): Promise<Reply<Fields>> {
    const socket = await opening;
    if (!socket) return SILENT;
    return new Promise(done => {
      const timer = setTimeout(() => done(SILENT), ANSWER_MS);
      socket.emit(event, data, (reply?: Reply<Fields>) => {
        clearTimeout(timer);
        done(reply ?? { ok: false });
      });
    });
  }

  return {
    request,
    /** Sends without waiting for an answer. */
    tell: (event: string): void => void opening.then(socket => socket?.emit(event)),
    /** The table to follow again after a lost connection. */
    follow(id: string): void {
      shown = id;
    },
  };
}
