import './remi.css';
import { RemiEngine } from '../../../logic/rummy/remi.ts';
import { need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';
import { MatchUI } from '../../screens/match/screen.ts';
import { eventText, remiScreen } from './screen.ts';

declare module '../../base/scope.ts' {
  interface PageScope {
    REMI_VARIANT?: string;
  }
}

const TITLES = {
  remi: 'Remi',
  tabla: 'Remi pe tablă',
  cob: 'Remi coborât',
  ro: 'Remi România',
};

const Engine = RemiEngine.forVariant(scope.REMI_VARIANT);
const { id, variant } = Engine.Game;
need('stage').classList.add(`v-${variant}`);

void VeskProfile.ready().then(() => {
  const screen = remiScreen(variant);
  MatchUI.start({
    game: id,
    title: TITLES[variant],
    Engine,
    render: screen.render,
    tick: screen.tick,
    eventText,
    bubbleAt: screen.bubbleAt,
    sounds: { start: 'deal', tap: 'check', drop: 'chip', win: 'win', lose: 'fold' },
  });
});
