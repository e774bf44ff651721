import { io, type Socket } from 'socket.io-client';
import { eventually } from './eventually.ts';

// A player without a browser, who uses the same REST API and realtime connection as a page.

export interface Answer {
  status: number;
  // biome-ignore lint/suspicious/noExplicitAny: each request has its own type of reply
  data: any;
}

let devices = 0;

export async function newClient(url: string, deviceId = `device-${process.pid}-${++devices}`) {
  const sockets: Socket[] = [];
  const caller = {
    id: 0,
    token: '',
    cookie: '',
    /**
     * Sends a request. Browsers repeat a request with the same `requestId`, so that the server
     * recognises it.
     */
    async ask(method: string, path: string, body?: object, requestId?: string): Promise<Answer> {
      const reply = await fetch(url + path, {
        method,
        headers: {
          // Connections that stay open would break when the portal restarts.
          connection: 'close',
          ...(caller.cookie && { cookie: caller.cookie }),
          ...(caller.token && { authorization: `Bearer ${caller.token}` }),
          ...(body && { 'content-type': 'application/json' }),
          ...(requestId && { 'x-call': requestId }),
        },
        body: body && JSON.stringify(body),
      });
      const json = reply.headers.get('content-type')?.includes('json');
      const data = await (json ? reply.json() : reply.text());
      // Registering or changing the password opens a new session, with which pages continue.
      if (data.token && data.user?.id === caller.id) caller.token = data.token;
      return { status: reply.status, data };
    },
    /** Returns the data of the reply. Throws if the request is rejected. */
    async get(path: string) {
      return checked(await caller.ask('GET', path));
    },
    async post(path: string, body: object = {}) {
      return checked(await caller.ask('POST', path, body));
    },
    /** Sends a request that has to be rejected, and returns the error message. */
    async refused(path: string, body: object = {}): Promise<string> {
      const { status, data } = await caller.ask('POST', path, body);
      if (status < 400) throw new Error(`${path} was not refused`);
      return data.error;
    },
    /**
     * Opens a realtime connection as a page does, and collects the events that the server pushes.
     */
    async connect(game = 'menu', namespace = '') {
      const socket = io(url + namespace, {
        auth: { token: caller.token },
        transports: ['websocket'],
        forceNew: true,
      });
      sockets.push(socket);
      const pushed: [event: string, data: unknown][] = [];
      socket.onAny((event, data) => pushed.push([event, data]));
      await new Promise<void>((resolve, reject) => {
        socket.on('connect', resolve).on('connect_error', reject);
      });
      if (!namespace) socket.emit('here', { game });
      return {
        socket,
        pushed,
        /**
         * Waits for an event with this name and matching data, and returns its data. An event that
         * has already arrived counts, too.
         */
        // biome-ignore lint/suspicious/noExplicitAny: each event has its own type of data
        async next(event: string, meant: (data: any) => boolean = () => true) {
          return eventually(() => {
            const found = pushed.findIndex(([name, data]) => name === event && meant(data));
            if (found < 0) throw new Error(`No ${event} came`);
            // biome-ignore lint/suspicious/noExplicitAny: each event has its own type of data
            return pushed.splice(found, 1)[0][1] as any;
          });
        },
      };
    },
    close() {
      for (const socket of sockets) socket.disconnect();
    },
  };
  caller.token = (await caller.post('/api/auth/guest', { deviceId })).token;
  caller.id = (await caller.get('/api/me')).user.id;
  return caller;
}

export type Client = Awaited<ReturnType<typeof newClient>>;

/** Makes two players friends: each adds the other. */
export async function befriend(one: Client, other: Client): Promise<void> {
  await one.post(`/api/friends/${other.id}`);
  await other.post(`/api/friends/${one.id}`);
}

function checked({ status, data }: Answer) {
  if (status >= 400) throw new Error(`${status}: ${JSON.stringify(data)}`);
  return data;
}
