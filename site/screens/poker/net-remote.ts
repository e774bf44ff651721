import type { PokerSection } from '../../../logic/poker/rooms.ts';
import { openConnection } from '../tables/connection.ts';
import type { PokerEvents, PokerNet } from './net.ts';

/** Connects to the poker tables on the game server. */
export function remoteNet(section: PokerSection): PokerNet {
  const line = openConnection<PokerEvents>(section, {
    pushes: ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory', 'privKicked'],
    silent: 'Serverul nu răspunde. Verifică internetul.',
  });
  return {
    on: line.on,
    emit: line.emit,
    lobby: () => line.ask('lobby'),
    watch: id => line.ask('watch', { id }),
    sit: (id, seat, buyIn) => line.ask('sit', { id, seat, buyIn }),
    leave: lost => line.ask('leave', lost),
    rebuy: amount => line.ask('rebuy', { amount }),
    act: (action, amount, turn) => line.sendNow('act', { action, amount, turn }),
    sitout: () => line.sendNow('sitout'),
    sitback: () => line.sendNow('sitback'),
    chat: text => line.ask('chat', { text }),
    priv: (request, data) => line.ask(request, data),
  };
}
