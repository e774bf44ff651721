/*
 * Builds the match screen of a card game for two teams of two by giving the shared trickScreen its
 * positions, card markup and callbacks. The functions here keep no game state: they read it from
 * the state S passed to them. Seats become offsets from the viewer, so the same code serves each
 * player, and a negative S.me stands for a spectator, who gets neutral team names and seat 0's
 * team in the own-team place. Events turn into short spoken lines, while the panels are redrawn
 * from the state.
 */
import { type FilcaiRow, team } from '../../../logic/cards/filcai/rules.ts';
import type { FilcaiEngine } from '../../../logic/cards/filcai.ts';
import { markup } from '../../base/dom.ts';
import { seatOffset } from '../../screens/match/seats.ts';
import { seatMarks } from '../../screens/match/tricks/marks.ts';
import { nameOf } from '../../screens/match/tricks/names.ts';
import { type EventContext, trickScreen } from '../../screens/match/tricks/screen.ts';
import type { Ui } from '../../screens/match/types.ts';
import type { Plate } from '../../screens/tables/plate.ts';
import { FilcaiCards } from './cards.ts';
import { roundPanel, scorePanel, scoreSheet } from './panels.ts';
import { reach, seatPoint } from './seat-positions.ts';
import { ownTeam, teams } from './teams.ts';
import type { FilcaiState, FilcaiTableEvent } from './types.ts';

/** Describes another player's move in a sentence for screen readers. */
export function eventText(event: FilcaiTableEvent, S: FilcaiState): string | undefined {
  // The viewer's own card needs no sentence. A spectator's negative seat matches no player, so for
  // a spectator each play is described.
  if (event.t !== 'play' || event.seat === S.me) return undefined;
  return `${nameOf(event.seat, S)} a jucat ${FilcaiCards.nameOf(event.card)}`;
}

/**
 * Indexed by the offset from the viewer: 0 is the viewer, 2 the partner opposite, 1 and 3 the
 * opponents.
 */
const ROLES = ['tu', 'adversar', 'partener', 'adversar'];

const role = (seat: number, S: FilcaiState): string =>
  S.me < 0 ? `echipa ${team(seat) + 1}` : ROLES[seatOffset(seat, S)];

/** Summarises a finished round from the viewer's point of view. */
function roundWords({ taken, win, gp }: FilcaiRow, S: FilcaiState): string {
  const [own, other] = teams(S);
  const [ours, theirs] = [taken[own], taken[other]];
  // A negative win means a tie. It must be handled first, because below it any value other than
  // own is credited to the other team.
  if (win < 0) return `Runda la egalitate: ${ours} – ${theirs}. Nu ia nimeni puncte.`;
  const [we, they] = S.me < 0 ? ['echipa 1', 'echipa 2'] : ['noi', 'ei'];
  // With gp 1 won by the viewer's team this reads "+1 punct pentru noi"; with gp 2 it becomes "+2
  // puncte" and the next line adds its suffix.
  const points = `+${gp} ${gp === 1 ? 'punct' : 'puncte'} pentru ${win === own ? we : they}`;
  const how = gp === 3 ? ' (fără nicio levată!)' : gp === 2 ? ' (filcăi!)' : '';
  return `Runda: ${we} ${ours} – ${they} ${theirs} · ${points}${how}`;
}

export function filcaiScreen() {
  const marks = seatMarks();

  const decorate = (plate: Plate, seat: number, S: FilcaiState) => {
    const { game } = S;
    const player = S.seats[seat];
    const ours = team(seat) === ownTeam(S);
    // Before a game exists there are no tricks, so the count falls back to 0 and the badge below
    // stays undefined.
    const tricks = game?.tricks[team(seat)] ?? 0;
    // An empty seat gets neither team class. The explicit boolean also removes a class left from
    // an earlier state.
    plate.root.classList.toggle('ours', Boolean(player) && ours);
    plate.root.classList.toggle('theirs', Boolean(player) && !ours);
    plate.root.classList.toggle('opposite', seatOffset(seat, S) === 2);
    // The viewer's own seat and empty seats are given 0 cards; the other seats take their count
    // from the game.
    marks(plate, {
      badge: game && player ? `${tricks} ${tricks === 1 ? 'levată' : 'levate'}` : undefined,
      tip: 'levatele echipei în runda asta',
      look: ours ? 'good' : 'bad',
      dealer: game?.dealer === seat,
      cards: seat === S.me || !player ? 0 : (game?.counts[seat] ?? 0),
    });
  };

  const handleEvent = (
    event: FilcaiTableEvent,
    { S, events, reading, say }: EventContext<FilcaiState, FilcaiTableEvent>,
  ) => {
    if (event.t === 'deal') {
      // When the same batch also ends a round, the new deal gets 4200, the sum of the 1200 and
      // 3000 used for the round result below, so that the two texts do not overlap.
      const ended = events.some(({ t }) => t === 'roundEnd');
      const words = `Runda ${event.round + 1} · atu ${FilcaiCards.SUITNAME[event.trump[1]]}`;
      say(words, 2200, ended ? 4200 : reading ? 1700 : 0);
    } else if (event.t === 'roundEnd') {
      say(roundWords(event.row, S), 3000, 1200);
    }
  };

  const { render, tick } = trickScreen<FilcaiState, FilcaiTableEvent>({
    middle: { x: 960, y: 436 },
    seatPoint,
    reach,
    card: code => markup(FilcaiCards.el(code)),
    step: 150,
    suits: FilcaiCards.SUITNAME,
    trumpVerb: 'tai cu',
    line: role,
    decorate,
    countsForViewer: (seat, S) => team(seat) === ownTeam(S),
    handleEvent,
    draw(S) {
      roundPanel(S);
      scorePanel(S);
      scoreSheet(S);
    },
  });
  return {
    tick,
    render: (S: FilcaiState, events: FilcaiTableEvent[], ui: Ui<typeof FilcaiEngine.Game>) =>
      render(S, events, ui),
  };
}
