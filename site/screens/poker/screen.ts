import { tableName } from './table-name.ts';
import './poker.css';
import './extensions.ts';
import type { ShownMatch } from '../../../logic/portal/account.ts';
import { gameId } from '../../base/addresses.ts';
import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { setInRound } from '../../base/round.ts';
import { scope } from '../../base/scope.ts';
import { useTableSounds } from '../../base/sound.ts';
import { fmt, setText, translated } from '../../base/text.ts';
import { toast, toastUntilBack } from '../../base/toast.ts';
import { wasInvitedTo } from '../../player/invitations.ts';
import { VeskProfile } from '../../player/profile.ts';
import { soundSwitch } from '../../player/sound-switch.ts';
import { rulesWindow } from '../house/top-bar.ts';
import { readTables, tableInAddress } from '../tables/arrival.ts';
import { joinChat } from '../tables/chat.ts';
import { followCredit } from '../tables/credit.ts';
import { setCurrentTable } from '../tables/current-table.ts';
import '../tables/links.ts';
import { watchConnection } from '../tables/connection-message.ts';
import { showDisconnectedPlayers } from '../tables/disconnected-players.ts';
import { ask } from '../tables/question.ts';
import { announceState } from './announce-state.ts';
import { markBest } from './best-cards.ts';
import { buyIn } from './buy-in.ts';
import { turnControls } from './controls.ts';
import { tableFlights } from './flights.ts';
import { ownHand } from './hand.ts';
import { layoutOf, type TableLayout, withSkin } from './layout.ts';
import { leaving } from './leaving.ts';
import { openNet, type PokerNet, type PokerState } from './net.ts';
import { privateTables } from './private.ts';
import { showHandRanking } from './ranks.ts';
import { tableSeats } from './seats.ts';
import { pokerList } from './table-list.ts';
import { tableMiddle } from './table-middle.ts';
import { DRAW, TEN } from './variant.ts';

/** The parts of the poker screen that the evening tournament uses. */
export interface PokerScreen {
  net: PokerNet;
  /** The table that is shown; undefined before the first one opens and after `forget`. */
  state(): PokerState | undefined;
  show(state: PokerState): void;
  /** Discards the shown table, so that the next state is drawn from scratch. */
  forget(): void;
  openList(): Promise<void>;
  closeList(): void;
  /**
   * Set while the player is in the tournament; states of regular tables are ignored meanwhile. When
   * a regular table opens, the screen calls `end`, which has to remove this field.
   */
  tourney?: { end(): void };
}

const isBroke = ({ seats, you, tour }: PokerState): boolean => !tour && Boolean(seats[you]?.broke);

/**
 * Starts the poker screen after the player's account has loaded. `extend` can add functions to the
 * screen before the first table opens.
 */
export async function startPoker(
  own: TableLayout,
  extend?: (screen: PokerScreen) => unknown,
): Promise<void> {
  // A link to a tournament table (`turneu`) opens that table directly, without the table list.
  need('lobby').hidden = new URLSearchParams(location.search).has('turneu');
  await VeskProfile.ready();
  const layout = withSkin(own);
  if (scope.POKER_BASE !== undefined) useTableSounds(`games/${gameId()}/${scope.POKER_BASE}`);
  const stage = need('stage');
  for (const [look, on] of [
    ['draw', DRAW],
    ['ro', TEN],
    ['lv', scope.POKER_VARIANT === 'lv'],
  ] as const)
    stage.classList.toggle(`v-${look}`, on);
  const net = openNet();
  let S: PokerState | undefined;
  /** The newest state from the server. While the dealer is filmed, it isn't shown yet. */
  let newest: PokerState | undefined;

  const middle = tableMiddle(layout);
  const flights = tableFlights(layout);
  const hand = ownHand(() => S && controls.show(S));
  const controls = turnControls({ act: (...deed) => net.act(...deed), hand });
  const seats = tableSeats({
    host: need('seats'),
    layout,
    sit: seat => S && buying.open(S, seat),
  });

  function show(next: PokerState): void {
    newest = next;
    draw(next);
  }

  function draw(next: PokerState): void {
    if (!next.tour) screen.tourney?.end();
    const before = S?.id === next.id ? S : undefined;
    S = next;
    if (!next.tour) setCurrentTable(next.id);
    const me = next.seats[next.you];
    // The credit may be 0 because it was exchanged for chips. `setInRound` keeps the portal from
    // offering new credit then.
    setInRound(Boolean(me && (next.tour || me.chips > 0 || me.inHand)));
    if (before && next.ev.some(({ t }) => t === 'street' || t === 'win')) flights.collect(before);
    seats.show(next);
    hand.show(next);
    middle.show(next);
    markBest(next, middle.cards(), seat =>
      seat === next.you ? hand.cards() : seats.cardsOf(seat),
    );
    friends.show(next);
    for (const event of next.ev) flights.follow(event, next);
    announceState(next, before);
    nameTable(next);
    showDisconnectedPlayers(next.away);
    scope.VeskTourney?.onTable(next);
    showSeatControls(next);
    controls.show(next);
  }

  function showSeatControls({ seats: players, you, maxBuy, tour }: PokerState): void {
    const me = players[you];
    need('seatCtl').hidden = !me;
    if (!me) return;
    const away = need('btnAway');
    setText(away, me.sitOut ? 'REVIN LA JOC' : 'STAU DEOPARTE');
    away.classList.toggle('on', me.sitOut);
    need('btnAddChips').hidden = Boolean(tour) || me.chips >= maxBuy;
    setText(need('btnLeave'), tour ? 'LA LISTĂ' : 'RIDICĂ-TE');
    askForChips();
  }

  /** Asks a player who has run out of chips to buy more or to leave the seat. */
  function askForChips(): void {
    if (!S || !isBroke(S) || !need('modal').hidden || buying.isOpen()) return;
    const { id } = S;
    const text =
      'Ai rămas fără jetoane la această masă. Adaugi din creditul contului sau te ridici?';
    ask('FĂRĂ JETOANE', text, [
      ['RIDICĂ-TE', 'ghost', () => void leave.standUp()],
      ['ADAUGĂ JETOANE', 'gold', () => S?.id === id && buying.open(S, null, true)],
    ]);
  }

  const forget = (): void => {
    S = undefined;
    newest = undefined;
    setInRound(false);
    seats.forget();
    middle.forget();
  };

  /** Opens a regular table. If the server refuses, returns its error message. */
  async function open(id: string): Promise<string | undefined> {
    const reply = await net.watch(id);
    if (reply.ok) {
      list.hide();
      show(reply.state);
      return undefined;
    }
    // `watch` has already switched to the refused table. Without switching back, the shown table
    // would get no more updates.
    if (S && !S.tour) void net.watch(S.id);
    return reply.error || 'Masa nu mai există.';
  }

  /** Opens the table of an invitation, and offers the player a seat there. */
  async function goTo(id: string | number, lost?: ShownMatch): Promise<void> {
    const go = async () => {
      const refusal = await open(String(id));
      if (refusal) toast(refusal, 3000);
      else if (S && S.you < 0) buying.open(S);
    };
    const elsewhere = newest && !newest.tour && newest.you >= 0 && newest.id !== String(id);
    // Leave the current seat first, so that its chips return to the credit. During a hand, this may
    // take until its end.
    if (elsewhere) await leave.standUp(() => void go(), lost);
    else await go();
  }

  /** Opens the table list, and closes all windows that belong to a table. */
  const openList = (): Promise<void> => {
    for (const id of ['pvMng', 'buyin', 'modal']) need(id).hidden = true;
    return list.show();
  };
  const buying = buyIn({
    net,
    state: () => S,
    show,
    closeList: () => list.hide(),
    declined: () => (S ? askForChips() : void openList()),
  });
  const leave = leaving({ net, state: () => newest, openList });
  const friends = privateTables({
    net,
    open,
    buyIn: table => buying.open(table),
    drop: forget,
    openList,
  });
  const list = pokerList({
    net,
    friends,
    atTable: () => S !== undefined,
    async choose(id, seatedAt) {
      if (seatedAt !== null) {
        const refusal = await open(seatedAt);
        if (refusal) toast(refusal, 3000);
        return;
      }
      const reply = await net.watch(id);
      if (!reply.ok) return toast(reply.error || 'Masa nu mai există.', 3000);
      show(reply.state);
      need('lobbyClose').hidden = false;
      buying.open(reply.state);
    },
  });

  const screen: PokerScreen = {
    net,
    state: () => S,
    show,
    forget,
    openList,
    closeList: () => list.hide(),
  };

  // Whether the player had a seat when the connection was lost. If the table has freed the seat
  // meanwhile, the player still has to be told.
  let hadSeat = false;
  watchConnection(net.on);
  net.on('online', online => {
    if (!online) hadSeat ||= S !== undefined && S.you >= 0;
  });
  net.on('state', state => {
    if (screen.tourney && !state.tour) return;
    newest = state;
    if (scope.POKER_STATE_FILTER) scope.POKER_STATE_FILTER(state, draw, () => S);
    else draw(state);
    buying.follow(state);
    if (hadSeat && state.you < 0) {
      toastUntilBack('Jetoanele tale s-au întors în cont.');
      void openList();
    }
    hadSeat = false;
  });
  net.on('gone', refusal => {
    hadSeat = false;
    if (!S || S.tour) return;
    forget();
    toast(refusal || 'Masa nu mai există.', 3500);
    void openList();
  });
  net.on('seated', ({ id }) => void open(id));
  net.on('queueMsg', ({ text }) => toastUntilBack(text));

  const press = (id: string, run: () => void) => need(id).addEventListener('click', run);
  press('btnLobby', () => void openList());
  press('btnAway', () => {
    if (S && isBroke(S)) askForChips();
    else if (S?.seats[S.you]?.sitOut) net.sitback();
    else net.sitout();
  });
  press('btnAddChips', () => S && buying.open(S, null, true));

  showHandRanking();
  rulesWindow();
  for (const name of ['title', 'aria-label'])
    need('btnInfo').setAttribute(name, 'Clasamentul mâinilor');
  soundSwitch();
  followCredit();
  fitLine(need('tName'));
  joinChat({
    stage,
    net,
    bubbleAt(pid) {
      const seat = S?.seats.findIndex(player => player && player.pid === pid) ?? -1;
      if (!S || seat < 0) return undefined;
      const { x, y } = layoutOf(layout, seat, S).av;
      // There is no room for a speech bubble above the top row, so it appears below the seat.
      return TEN && y < 300 ? [x + 40, y + 60, true] : [x + 40, y - 70];
    },
  });
  scope.VeskTables = {
    goTo,
    ...leave.waysOut,
    plays: leave.plays,
    waits: () => S?.tour !== undefined,
  };
  await extend?.(screen);
  await arrive();

  /** Opens the player's own table, the one that the address names, or the table list. */
  async function arrive(): Promise<void> {
    const wanted = await tableInAddress();
    const { seatedAt } = await readTables(net.lobby, list.show);
    // While the list was loading, a table may have opened, for example that of an accepted
    // invitation.
    if (screen.state() || (seatedAt && !(await open(seatedAt)))) return;
    const query = new URLSearchParams(location.search);
    if (query.has('turneu') && (await scope.VeskTourney?.open(query.get('masa')))) return;
    const refusal = wanted && (await open(wanted));
    if (refusal) toast(refusal, 3500);
    else if (wanted && S) {
      // A player who was invited, or who opens a private table, is offered a seat at once.
      if ((S.priv || wasInvitedTo(wanted)) && S.you < 0) buying.open(S);
      else toast('Atinge un loc liber ca să te așezi');
      return;
    }
    await openList();
    // The player's tournament table may have opened while the list was loading.
    if (screen.tourney) list.hide();
  }
}

function nameTable(state: PokerState): void {
  const { sb, bb, minBuy, maxBuy, stage: street, tour } = state;
  const title = `${tour ? `${translated('TURNEU')} · ` : ''}${tableName(state)}`;
  need('tName').setAttribute('data-noi18n', '');
  setText(need('tName'), title.toLocaleUpperCase('ro'));
  const blinds = `Blinduri ${fmt(sb)} / ${fmt(bb)}`;
  const draw = DRAW && street === 'draw' ? 'SCHIMBUL DE CĂRȚI · ' : '';
  const entry = `${draw}${blinds} · intrare ${fmt(minBuy)}–${fmt(maxBuy)}`;
  setText(need('tBlinds'), tour ? `${blinds} · nivelul ${tour.level}` : entry);
}
