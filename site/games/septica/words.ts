import { SepticaEngine } from '../../../logic/cards/septica.ts';
import { threeDots } from '../../base/text.ts';
import type { SepticaState, SepticaView } from './types.ts';

const { V2, VA, VJ, val } = SepticaEngine;

const holds = (view: SepticaView, ...values: number[]): boolean =>
  (view.hand ?? []).some(({ id }) => values.includes(val(id)));

/** Returns what the player may do now, or whose turn it is. */
export function message(S: SepticaState, mine: boolean): string {
  const { game } = S;
  if (!game || S.phase !== 'playing') return '';
  if (!mine) return threeDots(`Joacă ${S.seats[S.current]?.name ?? ''}…`);
  if (game.ace) {
    return holds(game, VA)
      ? 'As! Pune și tu un As (stă următorul) sau apasă STAU'
      : 'As! N-ai As: apasă STAU și stai o tură';
  }
  if (game.penalty > 0) {
    return holds(game, V2, VJ)
      ? `Răspunde cu 2 sau J, sau trage ${game.penalty} cărți`
      : `Trebuie să tragi ${game.penalty} cărți`;
  }
  if (game.drawn !== null) return 'Poți pune cartea trasă sau dai mai departe';
  return game.playable.length > 0
    ? 'E rândul tău: pune o carte luminată'
    : 'N-ai ce pune: trage o carte din pachet';
}
