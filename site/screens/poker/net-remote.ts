import { toast } from '../../base/toast.ts';
import { openLine } from '../tables/connection.ts';
import type { PokerNet, PokerNews, PokerSection } from './net.ts';

/** The tables on the game server. */
export function remoteNet(section: PokerSection): PokerNet {
  const line = openLine<PokerNews>(section, {
    pushes: ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory', 'privKicked'],
    silent: 'Serverul nu răspunde. Verifică internetul.',
  });
  return {
    on: line.on,
    emit: line.emit,
    lobby: () => line.ask('lobby'),
    watch: id => line.ask('watch', { id }),
    sit: (id, seat, buyIn) => line.ask('sit', { id, seat, buyIn }),
    leave: () => line.ask('leave'),
    rebuy: amount => line.ask('rebuy', { amount }),
    async act(action, amount) {
      // Not one that waits for a line: the next decision is another.
      const reply = await line.ask('act', { action, amount });
      if (!reply.ok && reply.error) toast(reply.error, 3000);
    },
    sitout: () => line.send('sitout'),
    sitback: () => line.send('sitback'),
    chat: text => line.ask('chat', { text }),
    priv: (request, data) => line.ask(request, data),
  };
}
