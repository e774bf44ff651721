import type { PokerSection } from '../../../logic/poker/rooms.ts';
import { openConnection } from '../tables/connection.ts';
import type { PokerEvents, PokerNet } from './net.ts';

/** Connects to the poker tables on the game server. */
export function remoteNet(section: PokerSection): PokerNet {
  const connection = openConnection<PokerEvents>(section, {
    pushes: ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory', 'queueMsg', 'privKicked'],
    silent: 'Serverul nu răspunde. Verifică internetul.',
  });
  return {
    on: connection.on,
    emit: connection.emit,
    lobby: () => connection.ask('lobby'),
    watch: id => connection.ask('watch', { id }),
    sit: (id, seat, buyIn) => connection.ask('sit', { id, seat, buyIn }),
    leave: lost => connection.ask('leave', lost),
    rebuy: amount => connection.ask('rebuy', { amount }),
    act: (action, amount, turn) => connection.sendNow('act', { action, amount, turn }),
    sitout: () => connection.sendNow('sitout'),
    sitback: () => connection.sendNow('sitback'),
    chat: text => connection.ask('chat', { text }),
    priv: (request, data) => connection.ask(request, data),
  };
}
