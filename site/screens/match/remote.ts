import { openConnection } from '../tables/connection.ts';
import type { MatchEvents, MatchNet } from './types.ts';

/** Connects to the match tables on the game server. */
export function remoteNet<S>(game: string): MatchNet<S> {
  const connection = openConnection<MatchEvents<S>>(game, {
    pushes: ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory', 'queueMsg'],
  });
  return {
    on: connection.on,
    emit: connection.emit,
    lobby: () => connection.ask('lobby'),
    watch: id => connection.ask('watch', { id }),
    sit: (id, seat) => connection.ask('sit', { id, seat }),
    act: (action, turn) => connection.ask('act', { action, turn }),
    leave: lost => connection.ask('leave', lost),
    unqueue: () => connection.ask('unqueue'),
    keepBotsAway: () => connection.send('look'),
    chat: text => connection.ask('chat', { text }),
  };
}
