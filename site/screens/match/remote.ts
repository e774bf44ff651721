import { openLine } from '../tables/connection.ts';
import type { MatchEvents, MatchNet } from './types.ts';

/** Connects to the match tables on the game server. */
export function remoteNet<S>(game: string): MatchNet<S> {
  const line = openLine<MatchEvents<S>>(game, {
    pushes: ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory', 'queueMsg'],
  });
  return {
    on: line.on,
    emit: line.emit,
    lobby: () => line.ask('lobby'),
    watch: id => line.ask('watch', { id }),
    sit: (id, seat) => line.ask('sit', { id, seat }),
    act: (action, turn) => line.ask('act', { action, turn }),
    leave: lost => line.ask('leave', lost),
    unqueue: () => line.ask('unqueue'),
    look: () => line.send('look'),
    chat: text => line.ask('chat', { text }),
  };
}
