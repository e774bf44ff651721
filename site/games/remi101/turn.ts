import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { type Turn, usedIn } from '../../screens/match/rummy/turn.ts';
import type { R1State } from './types.ts';

const { meld, OPEN, PAIRS } = Remi101Engine;

type View = NonNullable<R1State['game']>;

/** What the composed turn amounts to, by the rules of the hand. */
export function weigh(turn: Turn, game: View, me: number) {
  const opened = game.opened[me] ?? null;
  const pts = turn.melds.reduce((sum, tiles) => sum + (meld(tiles, game.okey)?.pts ?? 0), 0);
  const pairs = turn.pairs.length;
  // Whoever keeps one tile to throw goes out, whatever the rest is worth.
  const out = (game.hand?.length ?? 0) - usedIn(turn).length === 1;
  const byMelds = turn.melds.length > 0 && (pts >= OPEN || out);
  const byPairs = pairs > 0 && (pairs >= PAIRS || out);
  return { opened, pts, pairs, out, sound: opened !== null || byMelds || byPairs };
}

/** The points line of what is composed. */
export function composedLine(turn: Turn, { opened, pts, pairs }: ReturnType<typeof weigh>): string {
  const added = [...turn.adds.values()].flat().length;
  const pairWord = pairs === 1 ? 'pereche' : 'perechi';
  return [
    turn.melds.length > 0 &&
      (opened ? `${pts} puncte` : `${pts} / ${OPEN} puncte pentru deschidere`),
    pairs > 0 &&
      (opened ? `${pairs} ${pairWord}` : `${pairs} / ${PAIRS} perechi pentru deschidere`),
    added > 0 && `${added} ${added === 1 ? 'piatră lipită' : 'pietre lipite'}`,
  ]
    .filter(Boolean)
    .join(' · ');
}

export function hint(turn: Turn, game: View, mayDraw: boolean, composing: boolean): string {
  if (mayDraw) {
    return 'Trage o piatră din teanc sau ia piatra aruncată de jucătorul dinaintea ta (o folosești imediat)';
  }
  if (!composing) return '';
  const { chosen } = turn;
  const staged = turn.melds.length + turn.pairs.length;
  if (game.took !== null && !usedIn(turn).includes(game.took)) {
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
  return chosen.length === 2
    ? 'PERECHE, sau mai alege o piatră pentru o formație'
    : 'Alege pietre de pe suport. La final alegi o piatră și apeși PAS (o arunci)';
}
