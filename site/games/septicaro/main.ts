import '../../screens/match/shedding/shedding.css';
import './septicaro.css';
import { SepticaRoEngine } from '../../../logic/cards/septicaro.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { eventText, septicaRoScreen } from './screen.ts';

void VeskProfile.ready().then(() => {
  const screen = septicaRoScreen();
  MatchUI.start({
    game: 'septicaro',
    title: 'Șeptică',
    Engine: SepticaRoEngine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    // Leaves time to see the last trick move to the player who took it.
    resultDelay: (_, ev) => (ev.some(event => event.t === 'take') ? 1750 : 1000),
    bubbleAt: screen.bubbleAt,
    sounds: {
      start: 'deal',
      tap: 'chip',
      drop: 'flip',
      cut: 'check',
      win: 'win',
      lose: 'fold',
    },
  });
});
