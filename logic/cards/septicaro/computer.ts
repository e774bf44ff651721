import {
  type Card32,
  cuts,
  isPoint,
  potPts,
  type SepticaRo,
  type SepticaRoAction,
  teamOf,
  V7,
  val,
} from './rules.ts';

/**
 * Returns a number for sorting cards by how readily the computer gives them up: 8, 9, J, Q, K, 7,
 * 10, A.
 */
const sacrificeValue = (card: Card32): number =>
  (isPoint(card) ? 100 : 0) + (val(card) === V7 ? 10 : 0) + val(card);

const cheapest = (cards: Card32[]): Card32[] =>
  [...cards].sort((a, b) => sacrificeValue(a) - sacrificeValue(b));

export function botMove(g: SepticaRo, seat: number): SepticaRoAction {
  const hand = g.hands[seat];
  if (g.phase === 'decide') return decide(g, hand);
  return { type: 'play', card: g.table.length === 0 ? opening(hand) : following(g, seat, hand) };
}

function decide(g: SepticaRo, hand: Card32[]): SepticaRoAction {
  const order = (card: Card32) => (val(card) === V7 ? 2 : 0) + (isPoint(card) ? 1 : 0);
  const [card] = hand.filter(each => cuts(each, g.leadVal)).sort((a, b) => order(a) - order(b));
  if (card === undefined) return { type: 'stop' };
  // A trick without points isn't worth a seven or a third round of cards.
  const tooExpensive = val(card) === V7 || g.table.length >= 2 * g.n;
  return potPts(g) === 0 && tooExpensive ? { type: 'stop' } : { type: 'play', card };
}

/**
 * Chooses the card to lead, a seven only if the hand has nothing else. Prefers the value that the
 * hand contains most often, because further cards of that value can win the trick back; among
 * equally frequent values, the cheapest.
 */
function opening(hand: Card32[]): Card32 {
  const held = (card: Card32) => hand.filter(other => val(other) === val(card)).length;
  const [card] = cheapest(hand.filter(each => val(each) !== V7)).sort((a, b) => held(b) - held(a));
  return card ?? cheapest(hand)[0];
}

function following(g: SepticaRo, seat: number, hand: Card32[]): Card32 {
  const lastToPlay = g.table.length % g.n === g.n - 1;
  const [lowest] = cheapest(hand);
  if (teamOf(g.taker, g.n) === teamOf(seat, g.n)) {
    return (lastToPlay ? hand.find(isPoint) : undefined) ?? lowest;
  }
  const points = potPts(g) > 0;
  const same = hand.find(card => val(card) === g.leadVal && val(card) !== V7);
  if (same !== undefined && (points || !isPoint(same) || lastToPlay)) return same;
  const seven = hand.find(card => val(card) === V7);
  return seven !== undefined && points ? seven : lowest;
}
