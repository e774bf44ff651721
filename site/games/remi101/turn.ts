import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { type Turn, usedTiles } from '../../screens/match/rummy/turn.ts';
import type { R1State } from './types.ts';

const { isWild, meld, OPEN, PAIRS, pair } = Remi101Engine;

type View = NonNullable<R1State['game']>;

/** A message for the player, and how long it is shown. */
export type Refusal = [text: string, ms: number];

const NOT_MIXED = 'Deschiderea se face ori cu formații, ori cu perechi, nu amestecat.';

/**
 * Evaluates the prepared turn: its points and pairs, whether only the discard would be left in the
 * hand, and whether the player has opened or may open with these melds or pairs.
 */
export function evaluateTurn(turn: Turn, game: View, me: number) {
  const opened = game.opened[me] ?? null;
  const pts = turn.melds.reduce((sum, tiles) => sum + (meld(tiles, game.okey)?.pts ?? 0), 0);
  const pairs = turn.pairs.length;
  // A player left with only the discard wins the hand with it, so fewer points than usual are
  // enough to open.
  const out = (game.hand?.length ?? 0) - usedTiles(turn).length === 1;
  const byMelds = turn.melds.length > 0 && (pts >= OPEN || out);
  const byPairs = pairs > 0 && (pairs >= PAIRS || out);
  return { opened, pts, pairs, out, mayOpen: opened !== null || byMelds || byPairs };
}

/** Returns why the chosen tiles are not a valid meld; undefined if they are. */
export function whyNoMeld(turn: Turn, game: View, me: number): Refusal | undefined {
  if (!game.opened[me] && turn.pairs.length > 0) return [NOT_MIXED, 3000];
  if (meld(turn.chosen, game.okey)) return undefined;
  return ['Pietrele alese nu formează o serie sau o chintă.', 2800];
}

export function whyNoPair(turn: Turn, game: View, me: number): Refusal | undefined {
  if (!game.opened[me] && turn.melds.length > 0) return [NOT_MIXED, 3000];
  if (pair(turn.chosen, game.okey)) return undefined;
  const means = 'O pereche înseamnă două pietre identice (același număr și aceeași culoare)';
  return [`${means} sau o piatră și jokerul.`, 3600];
}

/** Returns why the chosen tiles can't be added to this meld on the table; undefined if they can. */
export function whyNoLayOff(
  turn: Turn,
  game: View,
  me: number,
  { id, kind, tiles }: View['table'][number],
): Refusal | undefined {
  if (!evaluateTurn(turn, game, me).mayOpen) {
    return [`Lipești doar după deschidere (${OPEN} de puncte sau ${PAIRS} perechi).`, 3000];
  }
  if (kind === 'pair') return ['La perechi nu se lipește nimic.', 2400];
  const all = [...tiles, ...(turn.adds.get(id) ?? []), ...turn.chosen];
  if (meld(all, game.okey)) return undefined;
  return ['Pietrele nu se potrivesc la această formație.', 2600];
}

/** Returns why the prepared turn can't be played yet; undefined if it can. */
export function whyNoPass(turn: Turn, game: View, me: number): Refusal | undefined {
  const { opened, pts, pairs, out } = evaluateTurn(turn, game, me);
  if (opened || out) return undefined;
  if (turn.melds.length > 0 && pts < OPEN) {
    return [`Deschiderea cere ${OPEN} de puncte (ai ${pts}).`, 3000];
  }
  if (pairs > 0 && pairs < PAIRS) {
    return [`Deschiderea cu perechi cere ${PAIRS} perechi (ai ${pairs}).`, 3000];
  }
  return undefined;
}

/**
 * Returns a warning if this discard costs a penalty. A player who wins the hand with it pays none.
 */
export function penaltyWarning(
  turn: Turn,
  game: View,
  me: number,
  discard: number,
): string | undefined {
  if (evaluateTurn(turn, game, me).out) return undefined;
  if (isWild(discard, game.okey))
    return 'Arunci jokerul: dacă o arunci primești 101 puncte de penalizare.';
  const lying = game.table
    .filter(({ kind }) => kind !== 'pair')
    .map(({ id, tiles }) => [...tiles, ...(turn.adds.get(id) ?? [])]);
  const takes = [...lying, ...turn.melds].some(tiles => meld([...tiles, discard], game.okey));
  return takes
    ? 'Piatra aceasta se poate lipi pe masă: dacă o arunci primești 101 puncte de penalizare.'
    : undefined;
}

/** Returns a text with the points, pairs and added tiles of the prepared turn. */
export function composedLine(
  turn: Turn,
  { opened, pts, pairs }: ReturnType<typeof evaluateTurn>,
): string {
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
