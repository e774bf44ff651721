/*
 * Starts the Remi 101 page: it positions the elements at once, then waits for the profile before
 * it creates the screen and hands its functions to the shared match interface.
 */
import './remi101.css';
import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { watchRotation } from '../../shell/bar/rotate.ts';
import { watchSize } from '../../shell/bar/size.ts';
import { layOut } from './layout.ts';
import { eventText, RESULT_MS, remi101Screen } from './screen.ts';

layOut();
watchSize();
watchRotation();

void VeskProfile.ready().then(() => {
  const screen = remi101Screen();
  MatchUI.start({
    game: 'remi101',
    title: 'Remi 101',
    Engine: Remi101Engine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    // Here `points` holds the number of hands; zero or a missing value is shown as 3.
    lobbyLine: ({ points }) => `${points || 3} mâini · deschidere 101`,
    resultDelay: () => RESULT_MS,
    sounds: { start: 'deal', tap: 'check', drop: 'chip', win: 'win', lose: 'fold' },
  });
});
