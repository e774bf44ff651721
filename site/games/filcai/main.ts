/*
 * Starts the Filcăi match screen once the profile is ready, joining the engine, the drawing
 * functions, the event texts and the sounds.
 */
import '../../base/scene.css';
import './filcai.css';
import { FilcaiEngine } from '../../../logic/cards/filcai.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { SOUNDS } from '../../screens/match/tricks/sounds.ts';
import { eventText, filcaiScreen } from './screen.ts';
import { seatPoint } from './seat-positions.ts';

void VeskProfile.ready().then(() => {
  const screen = filcaiScreen();
  MatchUI.start({
    game: 'filcai',
    title: 'Filcăi',
    Engine: FilcaiEngine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    // Waits longer if the last events include a trick, 2600 instead of 1000.
    resultDelay: (_, events) => (events.some(({ t }) => t === 'trick') ? 2600 : 1000),
    lobbyLine: ({ points }) =>
      points === 1 ? '2 contra 2 · o rundă' : `2 contra 2 · până la ${points || 5} puncte`,
    bubbleAt(seat, S) {
      // A seat at 400, 300 gets its bubble at 550, 240.
      const { x, y } = seatPoint(seat, S);
      return [x + 150, y - 60];
    },
    sounds: SOUNDS,
  });
});
