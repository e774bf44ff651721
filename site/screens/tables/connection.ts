import type { Socket } from 'socket.io-client';
import { fieldOf } from '../../../logic/base/input.ts';
import { realtimeClient } from '../../base/realtime-client.ts';
import { openSocket } from '../../base/realtime-line.ts';
import { untilAnswered } from '../../base/retry.ts';
import { toast } from '../../base/toast.ts';
import { nameCall } from '../../player/exchange.ts';
import { VeskProfile } from '../../player/profile.ts';
import { whenTurned } from '../../shell/bar/rotate.ts';
import { type Emitter, emitter } from './emitter.ts';
import { messageQueue } from './message-queue.ts';

/** What a request comes back with; a refusal carries the sentence for the player. */
export type Answer<T = object> = ({ ok: true } & T) | { ok: false; error?: string };

export type TableId = string | number;

const ANSWER_MS = 10_000;
const SILENT = 'Serverul nu răspunde.';
/** A request waits for a line that is back at once; nobody shall wonder what became of a move. */
const KEPT_MS = 2500;
const NO_LINE = 'Nu ai legătură. Încearcă din nou când revine.';
/** The line is back, and the table is still asked what it looks like by now. */
const BACK = 'Se reconectează…';

interface TableEvents<State> {
  /** Whether the line to the game server stands. */
  online: boolean;
  state: State;
  /** The followed table did not outlast the lost line; with the sentence for the player. */
  gone?: string;
}

export interface Line<Events> extends Emitter<Events> {
  /** Asks the game server; never rejects. `watch` and `sit` choose the table that is followed. */
  ask<T>(request: string, data?: object): Promise<Answer<T>>;
  /** Sends without waiting for an answer. */
  send(request: string, ...data: [object?]): void;
  /** The same for what holds only now: without a line it is soon dropped, and the player told. */
  sendNow(request: string, data?: object): void;
}

interface LineOptions<Events> {
  /** What the game server sends by itself, raised unchanged. */
  pushes: (keyof Events & string)[];
  /** Said when no answer comes. */
  silent?: string;
}

/** These may arrive twice; the game server does any other request once, by its name. */
const READING = new Set(['lobby', 'watch']);
/** Done twice, these would cost twice, or play on what the player has not seen. */
const MOVES = new Set(['act', 'rebuy']);

const seatedAt = (answer: object): TableId | undefined => {
  const id = fieldOf(fieldOf(answer, 'state'), 'id');
  return typeof id === 'string' || typeof id === 'number' ? id : undefined;
};

/** Where nothing has happened, a game server may leave out the news. */
function complete(state: unknown): void {
  const shown = state as { ev?: unknown[] } | undefined;
  if (shown) shown.ev ??= [];
}

/**
 * Opens the realtime namespace of a game's tables. After every reconnection the followed table is
 * watched again, and its state is raised as if the game server had sent it.
 */
export function openLine<Events extends TableEvents<unknown>>(
  namespace: string,
  { pushes, silent = SILENT }: LineOptions<Events>,
): Line<Events> {
  const news = emitter<Events>();
  const receive = messageQueue();
  const { base, token } = VeskProfile.connection();
  let followed: TableId | undefined;
  let lost = false;
  /** Nothing has come back from a move: there is no other until the table shows whether it counts. */
  let unsure = false;
  /** Requests that wait for a line. */
  const kept = new Set<(found: boolean) => void>();
  const raise = <E extends keyof TableEvents<unknown>>(event: E, data: unknown) =>
    news.emit(event, data as Events[E]);

  async function watchAgain(id: TableId): Promise<void> {
    const answer = await line.ask<{ state: unknown }>('watch', { id });
    // A line that is lost again tells nothing about the table: the next one asks anew. And the
    // player may have gone on to another table.
    if (lost || followed !== id) return;
    if (answer.ok) return raise('state', answer.state);
    if (answer.error === silent) return watchAgain(id);
    followed = undefined;
    raise('gone', answer.error);
  }

  /** A line that is lost brings the table back with it; one that only stood still has to be asked. */
  function lookAgain(): void {
    if (followed === undefined) return;
    unsure = true;
    if (!lost) void watchAgain(followed);
  }

  /** Whether a lost line is back at once. */
  const soonBack = () =>
    new Promise<boolean>(done => {
      kept.add(done);
      setTimeout(() => kept.delete(done) && done(false), KEPT_MS);
    });

  // With the line the player counts as being there.
  const opened: Promise<Socket> = whenTurned().then(async () => {
    const io = await untilAnswered(
      () => realtimeClient(base),
      () => raise('online', false),
    );
    const socket = openSocket(io, `${base || location.origin}/${namespace}`, token);
    for (const push of pushes) {
      socket.on(push as string, (data: Events[typeof push]) => {
        if (push === 'state') complete(data);
        receive(() => news.emit(push, data));
      });
    }
    socket.on('connect', () => {
      lost = false;
      raise('online', true);
      if (followed !== undefined) void watchAgain(followed);
      // Only now: what is said in a chat needs the table that the page shows.
      for (const found of kept) found(true);
      kept.clear();
    });
    socket.on('connect_error', () => raise('online', false));
    socket.on('disconnect', () => {
      lost = true;
      raise('online', false);
    });
    return socket;
  });
  const line: Line<Events> = {
    ...news,
    ask<T>(request: string, data: object & { id?: TableId } = {}) {
      if (request === 'watch') followed = data.id;
      const failed = () => ({ ok: false as const, error: lost ? NO_LINE : silent });
      const moves = MOVES.has(request);
      if (moves && unsure) return Promise.resolve({ ok: false, error: lost ? NO_LINE : BACK });
      const end = Date.now() + ANSWER_MS;
      const named = READING.has(request) ? data : { ...data, call: nameCall() };
      return new Promise<Answer<T>>(done => {
        const late = setTimeout(() => done({ ok: false, error: silent }), ANSWER_MS);
        const answered = (error: unknown, answer?: Answer<T>) => {
          clearTimeout(late);
          if (error && moves) lookAgain();
          if (error) return done(failed());
          const state = fieldOf(answer, 'state');
          if (state) unsure = false;
          // Where the table was full, the seat is at another one.
          if (request === 'sit' && answer?.ok) followed = seatedAt(answer) ?? data.id;
          complete(state);
          receive(() => done(answer ?? { ok: false }), Boolean(state));
        };
        opened
          .then(async socket => {
            // A move that found no line in time must not be played once there is one again.
            if (lost && !(await soonBack())) {
              clearTimeout(late);
              return done(failed());
            }
            const left = end - Date.now();
            if (left > 0) socket.timeout(left).emit(request, named, answered);
          })
          .catch(() => {});
      });
    },
    send(request, ...data) {
      opened.then(socket => socket.emit(request, ...data)).catch(() => {});
    },
    sendNow(request, data = {}) {
      const drop = (socket: Socket): void => {
        const others = socket.sendBuffer.filter(waiting => waiting.data[1] !== data);
        if (others.length === socket.sendBuffer.length) return;
        socket.sendBuffer = others;
        toast(NO_LINE, 3000);
      };
      line.send(request, data);
      opened.then(socket => setTimeout(drop, KEPT_MS, socket)).catch(() => {});
    },
  };
  return line;
}
