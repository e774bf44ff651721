import '../../screens/match/shedding/shedding.css';
import './septica.css';
import { SepticaEngine } from '../../../logic/cards/septica.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { eventText, septicaScreen } from './screen.ts';

void VeskProfile.ready().then(() => {
  const screen = septicaScreen();
  MatchUI.start({
    game: 'septica',
    title: 'Șeptică americană',
    Engine: SepticaEngine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    // The last card stays visible for a moment before the result appears.
    resultDelay: () => 1200,
    bubbleAt: screen.bubbleAt,
    sounds: { start: 'deal', tap: 'deal', drop: 'flip', win: 'win', lose: 'fold' },
  });
});
