import './s66.css';
import { S66Engine } from '../../../logic/cards/s66.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { seatOffset } from '../../screens/match/seats.ts';
import { eventText, s66Screen } from './screen.ts';

void VeskProfile.ready().then(() => {
  const screen = s66Screen();
  MatchUI.start({
    game: 's66',
    title: '66',
    Engine: S66Engine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    lobbyLine: ({ points }) =>
      points === 1 ? 'O singură mână' : `Partidă până la ${points || 7} puncte`,
    // Leaves time to read the result of the last hand before the result of the match appears.
    resultDelay: () => 3200,
    bubbleAt: (seat, S) => [280, seatOffset(seat, S) === 0 ? 840 : 120],
    sounds: {
      start: 'deal',
      deal: 'deal',
      card: 'chip',
      sel: 'chip',
      mar: 'allin',
      win: 'win',
      lose: 'fold',
    },
  });
});
