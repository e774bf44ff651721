import { io, type Socket } from 'socket.io-client';

// A player without a page: the calls and the realtime connection that a page would use.

export interface Answer {
  status: number;
  // biome-ignore lint/suspicious/noExplicitAny: the test knows what it asked for
  data: any;
}

let devices = 0;

export async function newCaller(url: string, deviceId = `device-${process.pid}-${++devices}`) {
  const sockets: Socket[] = [];
  const caller = {
    id: 0,
    token: '',
    /** `call` names it: browsers repeat a call under the same name. */
    async ask(method: string, path: string, body?: object, call?: string): Promise<Answer> {
      const reply = await fetch(url + path, {
        method,
        headers: {
          // A connection kept open would not survive a restart of the portal.
          connection: 'close',
          ...(caller.token && { authorization: `Bearer ${caller.token}` }),
          ...(body && { 'content-type': 'application/json' }),
          ...(call && { 'x-call': call }),
        },
        body: body && JSON.stringify(body),
      });
      const json = reply.headers.get('content-type')?.includes('json');
      return { status: reply.status, data: await (json ? reply.json() : reply.text()) };
    },
    /** The answer's data; a refusal fails the test. */
    async get(path: string) {
      return checked(await caller.ask('GET', path));
    },
    async post(path: string, body: object = {}) {
      return checked(await caller.ask('POST', path, body));
    },
    /** The sentence of a refusal. */
    async refused(path: string, body: object = {}): Promise<string> {
      const { status, data } = await caller.ask('POST', path, body);
      if (status < 400) throw new Error(`${path} was not refused`);
      return data.error;
    },
    /** Opens a page's connection and collects what is pushed. */
    async connect(game = 'menu', space = '') {
      const socket = io(url + space, {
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
      if (!space) socket.emit('here', { game });
      return {
        socket,
        pushed,
        /** The next push of that name that is meant, one that already came included. */
        // biome-ignore lint/suspicious/noExplicitAny: the test knows what it waits for
        async next(event: string, meant: (data: any) => boolean = () => true) {
          for (let waited = 0; waited < 5000; waited += 10) {
            const found = pushed.findIndex(([name, data]) => name === event && meant(data));
            // biome-ignore lint/suspicious/noExplicitAny: the test knows what it waits for
            if (found >= 0) return pushed.splice(found, 1)[0][1] as any;
            await new Promise(resolve => setTimeout(resolve, 10));
          }
          throw new Error(`No ${event} came`);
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

export type Caller = Awaited<ReturnType<typeof newCaller>>;

/** Each adds the other. */
export async function befriend(one: Caller, other: Caller): Promise<void> {
  await one.post(`/api/friends/${other.id}`);
  await other.post(`/api/friends/${one.id}`);
}

function checked({ status, data }: Answer) {
  if (status >= 400) throw new Error(`${status}: ${JSON.stringify(data)}`);
  return data;
}
