import type { Socket } from 'socket.io-client';
import { fieldOf } from '../../../logic/base/input.ts';
import { leavingRequested, trackStake } from '../../base/pending-stakes.ts';
import { realtimeClient } from '../../base/realtime-client.ts';
import { openSocket } from '../../base/realtime-connection.ts';
import { retryUntilSuccess } from '../../base/retry.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { newRequestId } from '../../player/send-request.ts';
import { whenGameVisible } from '../../shell/bar/rotate.ts';
import { type Emitter, emitter } from './emitter.ts';
import { messageQueue } from './message-queue.ts';

/** The reply to a request. If the server refuses, `error` is the message for the player. */
export type Answer<T = object> = ({ ok: true } & T) | { ok: false; error?: string };

export type TableId = string | number;

const ANSWER_MS = 10_000;
const NO_RESPONSE = 'Serverul nu răspunde.';
/**
 * How long a request waits for a lost connection to return before the request fails. A longer wait
 * would leave players unsure whether their move counts.
 */
const SEND_WITHIN_MS = 2500;
const DISCONNECTED = 'Nu ai legătură. Încearcă din nou când revine.';
/** Usually, the server replies much sooner. */
const STALLED_MS = 2000;
/** Shown after reconnecting, until the table's state has been read again. */
const RECONNECTING = 'Se reconectează…';

interface TableEvents<State> {
  /** Whether the page is connected to the game server. */
  online: boolean;
  /**
   * Whether the server hasn't replied for a while. The connection is probably interrupted, which
   * `online` reports only up to 12 seconds later.
   */
  stalled?: boolean;
  state: State;
  /**
   * The watched table no longer exists after reconnecting. The value is a message for the player.
   */
  gone?: string;
}

export interface Connection<Events> extends Emitter<Events> {
  /**
   * Sends a request and returns the reply; never rejects. `watch` and `sit` also set the table that
   * is watched again after reconnecting.
   */
  ask<T>(request: string, data?: object): Promise<Answer<T>>;
  /** Sends a message without waiting for a reply. */
  send(request: string, ...data: [object?]): void;
  /**
   * Sends a message that only makes sense now, such as a poker action. If the page stays
   * disconnected, the message is discarded and the player is told.
   */
  sendNow(request: string, data?: object): void;
}

interface ConnectionOptions<Events> {
  /** Names of the server's events that this connection passes on to its listeners. */
  pushes: (keyof Events & string)[];
  /** Message for the player if the server doesn't reply in time. */
  silent?: string;
}

/**
 * Requests that only read, so they may be executed twice. All others get an id, by which the server
 * executes them only once.
 */
const READING = new Set(['lobby', 'watch']);
/** Requests whose reply shows whether the player has a stake. */
const SHOWS_STAKES = new Set([...READING, 'sit', 'leave']);
/**
 * Requests that must not be repeated before the player has seen the table again: they could cost
 * chips twice, or apply to a different turn.
 */
const MOVES = new Set(['act', 'rebuy']);

const seatedAt = (answer: object): TableId | undefined => {
  const id = fieldOf(fieldOf(answer, 'state'), 'id');
  return typeof id === 'string' || typeof id === 'number' ? id : undefined;
};

/** Adds an empty list of events, which the server leaves out if nothing has happened. */
function complete(state: unknown): void {
  const shown = state as { ev?: unknown[] } | undefined;
  if (shown) shown.ev ??= [];
}

/**
 * Opens the realtime connection to a game's tables. After each reconnection, reads the watched
 * table again and emits its state, like an event from the server.
 */
export function openConnection<Events extends TableEvents<unknown>>(
  namespace: string,
  { pushes, silent = NO_RESPONSE }: ConnectionOptions<Events>,
): Connection<Events> {
  const events = emitter<Events>();
  const receive = messageQueue();
  const { base } = VeskProfile.connection();
  let followed: TableId | undefined;
  let disconnected = false;
  /**
   * Whether a move got no reply. No other move is sent until the table's state shows whether that
   * move counted.
   */
  let unconfirmed = false;
  /** Requests that wait for the connection to return. */
  const waitingRequests = new Set<(found: boolean) => void>();
  const raise = <E extends keyof TableEvents<unknown>>(event: E, data: unknown) =>
    events.emit(event, data as Events[E]);

  /** Runs until anything arrives from the server. */
  let patience: ReturnType<typeof setTimeout> | undefined;
  const expectReply = ({ connected }: Socket): void => {
    // Requests sent earlier wait for the connection, which takes several round trips to open.
    if (connected) patience ??= setTimeout(raise, STALLED_MS, 'stalled', true);
  };
  const hear = (): void => {
    clearTimeout(patience);
    if (patience) raise('stalled', false);
    patience = undefined;
  };

  async function watchAgain(id: TableId): Promise<void> {
    const answer = await connection.ask<{ state: unknown }>('watch', { id });
    // Ignore the reply if the connection was lost again, because reconnecting reads the table anew,
    // or if the player has moved to another table.
    if (disconnected || followed !== id) return;
    if (answer.ok) return raise('state', answer.state);
    if (answer.error === silent) return watchAgain(id);
    followed = undefined;
    raise('gone', answer.error);
  }

  /**
   * Reads the table's state again after a move that got no reply. If the page is disconnected, the
   * state is read after reconnecting anyway.
   */
  function checkTable(): void {
    if (followed === undefined) return;
    unconfirmed = true;
    if (!disconnected) void watchAgain(followed);
  }

  /** Resolves to true if the connection returns within this time. */
  const reconnectsWithin = (ms: number) =>
    new Promise<boolean>(done => {
      waitingRequests.add(done);
      setTimeout(() => waitingRequests.delete(done) && done(false), ms);
    });

  // Connects only when the game is visible (phones may have to be rotated first), because connected
  // players count as present at the table. A player who wants to leave may already have a stake.
  const needed = Promise.race([whenGameVisible(), leavingRequested]);
  const opened: Promise<Socket> = needed.then(async () => {
    const io = await retryUntilSuccess(
      () => realtimeClient(base),
      () => raise('online', false),
    );
    const token = () => VeskProfile.connection().token;
    const socket = openSocket(io, `${base || location.origin}/${namespace}`, token);
    for (const push of pushes) {
      socket.on(push as string, (data: Events[typeof push]) => {
        hear();
        if (push === 'state') complete(data);
        receive(() => events.emit(push, data));
      });
    }
    socket.on('connect', () => {
      disconnected = false;
      hear();
      raise('online', true);
      if (followed !== undefined) void watchAgain(followed);
      // Waiting requests are sent after `watch`, because chat messages are only accepted for a
      // watched table.
      for (const found of waitingRequests) found(true);
      waitingRequests.clear();
    });
    socket.on('connect_error', () => raise('online', false));
    socket.on('disconnect', () => {
      disconnected = true;
      raise('online', false);
    });
    return socket;
  });
  const connection: Connection<Events> = {
    ...events,
    ask<T>(request: string, data: object & { id?: TableId } = {}) {
      if (request === 'watch') followed = data.id;
      const failed = () => ({ ok: false as const, error: disconnected ? DISCONNECTED : silent });
      const moves = MOVES.has(request);
      // A match may begin while the connection is lost, so leaving waits until the page knows.
      const persists = request === 'leave';
      if (moves && unconfirmed)
        return Promise.resolve({ ok: false, error: disconnected ? DISCONNECTED : RECONNECTING });
      const end = Date.now() + ANSWER_MS;
      const reply = new Promise<Answer<T>>(done => {
        const late = setTimeout(() => done({ ok: false, error: silent }), ANSWER_MS);
        const answered = (error: unknown, answer?: Answer<T>) => {
          if (error && disconnected && persists) return send();
          clearTimeout(late);
          if (!error) hear();
          if (error && moves) checkTable();
          if (error) return done(failed());
          const state = fieldOf(answer, 'state');
          if (state) unconfirmed = false;
          // If the chosen table was full, the player got a seat at another one.
          if (request === 'sit' && answer?.ok) followed = seatedAt(answer) ?? data.id;
          complete(state);
          receive(() => done(answer ?? { ok: false }), true);
        };
        const send = (): void => {
          opened
            .then(async socket => {
              // A move that couldn't be sent in time must not be played after reconnecting.
              const patienceMs = persists ? ANSWER_MS : SEND_WITHIN_MS;
              if (disconnected && !(await reconnectsWithin(patienceMs))) {
                clearTimeout(late);
                return done(failed());
              }
              const left = end - Date.now();
              if (left <= 0) return;
              expectReply(socket);
              // Reconnecting cancels an earlier request to leave, so a repeated one needs a new id.
              const named = READING.has(request) ? data : { ...data, call: newRequestId() };
              socket.timeout(left).emit(request, named, answered);
            })
            .catch(() => {});
        };
        send();
      });
      return SHOWS_STAKES.has(request) ? trackStake(reply) : reply;
    },
    send(request, ...data) {
      opened.then(socket => socket.emit(request, ...data)).catch(() => {});
    },
    sendNow(request, data = {}) {
      const drop = (socket: Socket): void => {
        const others = socket.sendBuffer.filter(waiting => waiting.data[1] !== data);
        if (others.length === socket.sendBuffer.length) return;
        socket.sendBuffer = others;
        toast(DISCONNECTED, 3000);
      };
      opened
        .then(socket => {
          expectReply(socket);
          socket.emit(request, data, hear);
          setTimeout(drop, SEND_WITHIN_MS, socket);
        })
        .catch(() => {});
    },
  };
  return connection;
}
