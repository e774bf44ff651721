/*
 * Starts the Whist match screen once the player's profile is ready, joining the engine, the
 * drawing functions and the sounds.
 */
import '../../base/scene.css';
import './whist.css';
import { WhistEngine } from '../../../logic/cards/whist.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { SOUNDS } from '../../screens/match/tricks/sounds.ts';
import { eventText, whistScreen } from './screen.ts';
import { seatPoint } from './seat-positions.ts';

void VeskProfile.ready().then(() => {
  const screen = whistScreen();
  MatchUI.start({
    game: 'whist',
    title: 'Whist',
    Engine: WhistEngine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    // Leaves 2 s when a trick is among the events, otherwise 1 s.
    resultDelay: (_, events) => (events.some(({ t }) => t === 'trick') ? 2000 : 1000),
    lobbyLine: ({ seats }) => `${seats} jucători`,
    bubbleAt(seat, S) {
      const { x, y } = seatPoint(seat, S);
      // Moves the bubble off the seat: (400, 300) becomes (550, 240).
      return [x + 150, y - 60];
    },
    sounds: SOUNDS,
  });
});
