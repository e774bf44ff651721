import '../../base/scene.css';
import '../../screens/tables/plate.css';
import './arena.css';
import { ArenaEngine } from '../../../logic/party/arena.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { arenaScreen } from './screen.ts';

async function open(): Promise<void> {
  await VeskProfile.ready();
  // Only demo mode loads the questions into the page; at the server's tables, players could read
  // the answers there. If they fail to load, the demo match ends at once and stakes are refunded.
  if (VeskProfile.mode !== 'remote')
    await import('../../../logic/party/arena-intrebari.ts').catch(() => undefined);
  const screen = arenaScreen();
  MatchUI.start({
    game: 'arena',
    title: 'Arena Isteților',
    Engine: ArenaEngine,
    render: screen.render,
    tick: screen.tick,
    resultDelay: () => 1500,
    lobbyLine: ({ points, seats }) => `${points || 10} întrebări · ${seats} jucători`,
    bubbleAt: (seat, { seatsN }) => [960 - (seatsN * 268) / 2 + seat * 268 + 125, 760],
    sounds: {
      start: 'deal',
      q: 'deal',
      answer: 'chip',
      right: 'allin',
      wrong: 'fold',
      win: 'win',
      lose: 'fold',
    },
  });
}
void open();
