/*
 * Waits for the player's profile, builds the board screen, and then starts the match UI with the
 * screen's render and tick functions, the engine, event texts and sounds. The screen has to be
 * created first, because the match UI receives its functions.
 */
import '../../base/scene.css';
import './nutesupara.css';
import '../../screens/match/board.css';
import { NuTeSuparaEngine } from '../../../logic/boards/nutesupara.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { bubbleAt } from './plates.ts';
import { eventText, ludoScreen } from './screen.ts';

void VeskProfile.ready().then(() => {
  const screen = ludoScreen();
  MatchUI.start({
    game: 'nutesupara',
    title: 'Nu te supăra, frate',
    Engine: NuTeSuparaEngine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    // Delays the result window, so that players see the winning move first.
    resultDelay: () => 1400,
    // The noun is fixed in the plural, which fits tables of two or more.
    lobbyLine: ({ seats }) => `${seats} jucători`,
    bubbleAt,
    sounds: {
      start: 'deal',
      dice: 'games/nutesupara/snd/dice.wav',
      move: 'chip',
      step: 'chip',
      cap: 'allin',
      home: 'deal',
      win: 'win',
      lose: 'fold',
    },
  });
});
