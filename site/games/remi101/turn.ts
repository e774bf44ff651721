import { Remi101Engine } from '../../../logic/rummy/remi101.ts';
import { type Turn, usedIn } from '../../screens/match/rummy/turn.ts';
import type { R1State } from './types.ts';

const { isWild, meld, OPEN, PAIRS, pair } = Remi101Engine;

type View = NonNullable<R1State['game']>;

/** What the player reads, and for how long. */
export type Refusal = [text: string, ms: number];

const NOT_MIXED = 'Deschiderea se face ori cu formații, ori cu perechi, nu amestecat.';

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

/** Why the picked tiles make no meld; nothing where they do. */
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

/** Why the picked tiles can't go onto this meld of the table. */
export function whyNoLayOff(
  turn: Turn,
  game: View,
  me: number,
  { id, kind, tiles }: View['table'][number],
): Refusal | undefined {
  if (!weigh(turn, game, me).sound) {
    return [`Lipești doar după deschidere (${OPEN} de puncte sau ${PAIRS} perechi).`, 3000];
  }
  if (kind === 'pair') return ['La perechi nu se lipește nimic.', 2400];
  const all = [...tiles, ...(turn.adds.get(id) ?? []), ...turn.chosen];
  if (meld(all, game.okey)) return undefined;
  return ['Pietrele nu se potrivesc la această formație.', 2600];
}

/** Why what is composed can't be played yet. */
export function whyNoPass(turn: Turn, game: View, me: number): Refusal | undefined {
  const { opened, pts, pairs, out } = weigh(turn, game, me);
  if (opened || out) return undefined;
  if (turn.melds.length > 0 && pts < OPEN) {
    return [`Deschiderea cere ${OPEN} de puncte (ai ${pts}).`, 3000];
  }
  if (pairs > 0 && pairs < PAIRS) {
    return [`Deschiderea cu perechi cere ${PAIRS} perechi (ai ${pairs}).`, 3000];
  }
  return undefined;
}

/** Warns of a discard that costs a penalty; whoever goes out with it pays none. */
export function fineFor(turn: Turn, game: View, me: number, discard: number): string | undefined {
  if (weigh(turn, game, me).out) return undefined;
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
