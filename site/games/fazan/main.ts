/*
 * Starts the match screen for Fazan once the profile is ready, joining the engine, the drawing
 * functions and the sounds.
 */
import '../../base/scene.css';
import './fazan.css';
import { FazanEngine } from '../../../logic/party/fazan.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { fazanScreen } from './screen.ts';

void VeskProfile.ready().then(() => {
  const screen = fazanScreen();
  MatchUI.start({
    game: 'fazan',
    title: 'Fazan',
    Engine: FazanEngine,
    render: screen.render,
    tick: screen.tick,
    resultDelay: () => 1200,
    lobbyLine: ({ seats, points }) => `${seats} jucători · ${points || 12} runde`,
    // Bubbles follow the list of players, 56 lower for each seat: seat 2 gets 370 + 112 = 482.
    bubbleAt: seat => [480, 370 + 56 * seat],
    sounds: {
      start: 'deal',
      round: 'deal',
      ok: 'check',
      bad: 'fold',
      win: 'win',
      lose: 'fold',
    },
  });
});
