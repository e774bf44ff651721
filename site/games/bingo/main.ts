/*
 * Starts the bingo match screen once the player's profile is ready. The renderer and the
 * inactivity watch are created once and then called for every state, because both remember things
 * between calls.
 */
import '../../base/scene.css';
import './bingo.css';
import { BingoEngine } from '../../../logic/party/bingo.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { inactivityWatch } from './inactivity.ts';
import { bingoScreen } from './screen.ts';

void VeskProfile.ready().then(() => {
  const render = bingoScreen();
  const checkInactivity = inactivityWatch();
  MatchUI.start({
    game: 'bingo',
    title: 'Bingo',
    Engine: BingoEngine,
    render(S, ev, ui) {
      render(S, ev, ui);
      // Runs after the drawing and receives the function that leaves the table, which the watch
      // calls only between matches.
      checkInactivity(S, ui.leaveTable);
    },
    // Only drawn balls get a text; for other events the result is undefined.
    eventText: event => (event.t === 'ball' ? `${event.letter} ${event.n}` : undefined),
    // Delays the result window, so that players see the banner and the winning line first.
    resultDelay: (_, ev) => (ev.some(event => event.t === 'bingo') ? 2800 : 1000),
    lobbyLine: ({ seats }) => `${seats} jucători`,
    bubbleAt: () => [1500, 760],
    sounds: {
      start: 'deal',
      ball: 'chip',
      bingo: 'win',
      other: 'check',
      win: 'win',
      lose: 'fold',
    },
  });
});
