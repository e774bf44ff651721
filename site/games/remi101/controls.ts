/*
 * Connects the table's buttons to the screen's callbacks and keeps their enabled state and the
 * hint line in step with the turn. `controls` attaches the listeners once; its `show` must then be
 * called after each change of state or choice, because nothing here watches the turn. The hint
 * comes from `whatToDo`, which uses the same permissions as the buttons.
 */
import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { soundOn } from '../../base/sound.ts';
import { setText } from '../../base/text.ts';
import { type Turn, usedTiles } from '../../screens/match/rummy/turn.ts';
import { type R1State, runningHand } from './types.ts';

const { OPEN, PAIRS } = Remi101Engine;

interface Options {
  draw(): void;
  show(): void;
  pair(): void;
  pass(): void;
  untake(): void;
  sort(event: Event): void;
  tellPoints(): void;
  seated(): boolean;
}

interface May {
  mayDraw: boolean;
  composing: boolean;
}

/**
 * Sets up the buttons that belong to the table's picture, and the line that tells the player what
 * to do.
 */
export function controls(on: Options) {
  // Returns the button so that `show` can enable or hide it later; buttons that never change
  // ignore the result.
  const press = (id: string, act: (event: Event) => void) => {
    const button = need<HTMLButtonElement>(id);
    button.addEventListener('click', act);
    return button;
  };
  const bDraw = press('bDraw', on.draw);
  const bShow = press('bShow', on.show);
  const bPair = press('bPair', on.pair);
  const bDisc = press('bDisc', on.pass);
  const bUntake = press('bUntake', on.untake);
  const bSort = press('bSort', on.sort);
  press('bStats', on.tellPoints);
  press('bSet', () => need('btnInfo').click());
  // The shared buttons for leaving and for the sound are hidden on this page; these buttons click
  // them.
  press('bExit', () => need(on.seated() ? 'btnLeave' : 'btnHome').click());
  // `showSound` is declared further down, which works because this handler runs only on a click,
  // after the setup has finished. It runs after the shared button's click, so that it reads the
  // new setting.
  const bSnd = press('bSnd', () => {
    need('btnSound').click();
    showSound();
  });
  for (const word of document.querySelectorAll<HTMLElement>('.zone > b')) fitLine(word);
  const showSound = () => {
    bSnd.classList.toggle('off', !soundOn());
    bSnd.setAttribute('aria-pressed', String(soundOn()));
  };

  return {
    show(S: R1State | undefined, turn: Turn, may: May): void {
      const { mayDraw, composing } = may;
      const game = S?.game;
      const opened = S?.game?.opened[S.me];
      const picked = turn.chosen.length;
      bDraw.disabled = !mayDraw;
      // A player who opened with pairs cannot show melds, and one who opened with sets cannot lay
      // pairs; before opening, both ways are free. With three tiles chosen and nothing opened,
      // this button is enabled, while the pair and discard buttons are not.
      bShow.disabled = !composing || picked < 3 || opened === 'pairs';
      bPair.disabled = !composing || picked !== 2 || opened === 'sets';
      bDisc.disabled = !composing || picked !== 1;
      // Sorting does not depend on whose turn it is, only on having tiles.
      bSort.disabled = !game?.hand?.length;
      bUntake.hidden = !composing || game?.took === null;
      setText(need('rMsg'), S ? whatToDo(S, turn, may) : '');
      showSound();
    },
  };
}

/**
 * The first matching case wins, so the order matters. A taken tile that is still unused comes
 * before the opening hint, because it must be used whatever else the player plans.
 */
function whatToDo(S: R1State, turn: Turn, { mayDraw, composing }: May): string {
  const game = runningHand(S);
  if (!game) return '';
  if (mayDraw) {
    return 'Trage o piatră din teanc sau ia piatra aruncată de jucătorul dinaintea ta (o folosești imediat)';
  }
  if (!composing) return '';
  const { chosen } = turn;
  const staged = turn.melds.length + turn.pairs.length;
  if (game.took !== null && !usedTiles(turn).includes(game.took)) {
    return 'Folosește piatra luată (verde) într-o formație';
  }
  if (!game.opened[game.turn] && staged === 0) {
    return `Deschizi cu formații de ${OPEN} de puncte sau cu ${PAIRS} perechi. Sau aruncă o piatră`;
  }
  if (chosen.length === 1) {
    return 'PAS = arunci piatra aleasă și dai tura. Sau alege mai multe pietre pentru o formație';
  }
  if (chosen.length >= 3) {
    return 'ARATĂ, sau atinge o formație de pe masă (verde) ca să lipești';
  }
  // One tile and three or more have been handled above, so only two or none remain here.
  return chosen.length === 2
    ? 'PERECHE, sau mai alege o piatră pentru o formație'
    : 'Alege pietre de pe suport. La final alegi o piatră și apeși PAS (o arunci)';
}
