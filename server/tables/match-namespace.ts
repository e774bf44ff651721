import { Refusal } from '../../logic/base/error.ts';
import type { Action, AnyGame } from '../../logic/match/game.ts';
import { isIdle } from '../../logic/match/seats.ts';
import type { Hooks } from '../../logic/match/table.ts';
import { LOST_SEAT } from '../../logic/portal/table-events.ts';
import { HostedMatchTable } from './hosted-match-table.ts';
import { openMatchTables } from './match-tables.ts';
import { openMessages } from './missed-messages.ts';
import { agreedToLose, HAS_BEGUN, roundInProgress } from './moving.ts';
import type { Client, GameNamespace, Hub, OpenNamespace } from './namespace.ts';
import { openTourneys, type TourneyTable } from './tourney-tables.ts';

const GAVE_UP = 'Ai lipsit prea mult: partida s-a încheiat fără tine.';
const STOOD_UP = 'Ai lipsit prea mult și te-ai ridicat de la masă.';
const PLAYED = 'Cât ai lipsit, s-a jucat pentru tine.';

/** Runs the tables of one match game, including those of its tournaments. */
export const matchNamespace =
  (game: string, rules: AnyGame): OpenNamespace =>
  (hub: Hub): GameNamespace => {
    const { services } = hub;
    let closing = false;
    /**
     * Sends nothing while the server shuts down: clients would react by leaving the table, and then
     * couldn't reach the server.
     */
    const send: Hub['send'] = (...event) => {
      if (!closing) hub.send(...event);
    };
    /**
     * Returns whether a missed message is still true: players who have a seat again aren't told
     * that they lost one.
     */
    const isRelevant = (player: number, text: string): boolean =>
      !seatedAt(player) || ![LOST_SEAT, STOOD_UP].includes(text);
    const messages = openMessages({ ...hub, send }, isRelevant);
    const machine: Partial<Hooks> = {
      rnd: services.rnd,
      think: (_, g, seat) => services.thinking.think(game, g, seat),
    };
    const tables = openMatchTables(hub, rules, {
      machine,
      seatedAt: player => seatedAt(player),
      onLeave(seat, id) {
        const { left, absence } = seat;
        const player = Number(seat.uid);
        send(player, 'left', { id });
        if (isIdle(seat) && !left) messages.notify(player, LOST_SEAT);
        else if (absence) messages.notify(player, left ? GAVE_UP : STOOD_UP);
      },
    });
    const tourneys = openTourneys({ ...hub, send }, rules, machine, tables);
    const { queuedAt, unqueue } = tables;

    const all = (): (HostedMatchTable | TourneyTable)[] => [...tourneys.all(), ...tables.all()];
    const seatsOf = (player: number) => all().filter(({ table }) => table.seatOf(player) >= 0);
    /** Returns the player's table. If there are several, a tournament table comes first. */
    const seatedAt = (player: number) => seatsOf(player).at(0);
    /**
     * Returns the player's table. If there are several, the one that the client shows comes first.
     */
    const shownTableOf = ({ player, watched }: Client) => {
      const shown = watched() as HostedMatchTable | TourneyTable | undefined;
      return shown && shown.table.seatOf(player.id) >= 0 ? shown : seatedAt(player.id);
    };

    const mustFinish = ({ name }: { name?: string }): Refusal =>
      new Refusal(`Joci la ${name}. Termină întâi partida.`);
    /**
     * Returns whether the player must finish the match at this table before accepting an invitation
     * to another one. Players may leave a regular match if they agreed to lose it, but not a
     * tournament match. If they agreed to lose a match or hand of another game, which they play in
     * another tab, its table may have the same id.
     */
    const mustStay = (
      held: HostedMatchTable | TourneyTable,
      lost?: { game?: unknown },
    ): boolean => {
      if (!(held instanceof HostedMatchTable)) return held.table.phase !== 'result';
      const isAgreed =
        lost && (lost.game ?? game) === game && agreedToLose(lost, held.id, held.table.round);
      return held.table.phase === 'playing' && !isAgreed;
    };

    const sit = ({ player, watch }: Client, hosted: HostedMatchTable, seat: unknown): object => {
      const held = seatedAt(player.id);
      if (held === hosted) return { state: watch(hosted) };
      if (held) throw new Refusal(`Stai deja la ${held.name}.`);
      hub.checkOpen();
      hosted.checkCredit(player.id);
      if (queuedAt(player.id) !== hosted) unqueue(player.id);
      if (hosted.hasSeatFor(player.id)) {
        unqueue(player.id);
        hosted.sit(player.id, seat);
        return { state: watch(hosted) };
      }
      const pos = hosted.enqueue(player.id);
      return { queued: true, pos, state: watch(hosted) };
    };

    return {
      listRows: tables.listRows,
      seatedAt,
      find: id => all().find(hosted => hosted.id === id),
      lobby(player) {
        const [tourneyTable, held] = seatsOf(player);
        const summons = held?.table.phase === 'playing' && {
          // The client stays at the running match and asks the player whether to go to the
          // tournament.
          seatedAt: held.id,
          calledTo: { id: tourneyTable.id, waitMs: tourneyTable.table.view(player).timeLeft },
        };
        return { queuedAt: queuedAt(player)?.id ?? null, ...summons };
      },
      onConnect(player) {
        const returned =
          (tables.wasStopped(player) && 'Serverul a fost repornit. Miza s-a întors în cont.') ||
          (tourneys.wasStopped(player) &&
            'Serverul a fost repornit. Taxa turneului s-a întors în cont.');
        const held = seatsOf(player);
        // A player who missed the start of a tournament match is sent to the tournament's lobby,
        // which shows how the tournament continues.
        if (tourneys.missedStart(player) && held.length === 0)
          send(player, 'left', { tourney: true });
        // A player with one seat counts as present at that table as soon as a page connects. A
        // player with several seats, or on the way to a new one, counts as present only once a page
        // shows the table (see `onTableShown`).
        const stays = held.length === 1 && !held[0].table.expects(player);
        const played = stays && held[0].table.back(player) > 0;
        messages.sendMissed(player, returned || (played && PLAYED) || undefined);
        queuedAt(player)?.table.reschedule();
      },
      onTableShown(player, shown) {
        const held = seatsOf(player);
        if (!held.some(hosted => hosted === shown)) return;
        for (const hosted of held) {
          if (hosted === shown) hosted.table.back(player);
          else hosted.markAway(player);
        }
      },
      onAway(player, silentMs) {
        for (const hosted of seatsOf(player)) hosted.markAway(player, silentMs);
        queuedAt(player)?.table.reschedule();
      },
      onMissing: unqueue,
      inviteFriend(player, friend, ms) {
        if (queuedAt(player)) throw new Refusal('Poți chema prieteni când ai un loc la masă.');
        const held = seatedAt(player);
        // Friends can't get a seat at a tournament table.
        if (held && !(held instanceof HostedMatchTable)) throw mustFinish(held);
        held?.reserveSeat(player, friend, ms);
      },
      cancelInvite: (friend, id) => tables.find(id)?.cancelReservation(friend),
      async acceptInvite(player, id, lost) {
        const hosted = tables.find(id);
        const held = seatedAt(player);
        const tourneyTable = tourneys.all().find(each => each.id === id);
        // An invitation to a tournament table only lets the player watch. It is refused if the
        // player would lose a match or leave a seat at another table for that.
        if (tourneyTable && (lost || (held && held !== tourneyTable)))
          throw roundInProgress(tourneyTable);
        if (!hosted) return;
        if (held === hosted) {
          // The player already has a seat at this table. Before a match, the seat is kept until the
          // player's page has loaded. During a match, the match's own timeouts apply.
          if (held.table.phase !== 'playing') hosted.awaitArrival(player);
          return;
        }
        if (held && mustStay(held, lost)) throw mustFinish(held);
        hub.checkOpen();
        hosted.checkCredit(player);
        // If no seat is free, the player would only join the queue, and shouldn't lose a match or a
        // seat in another game for that.
        if (lost && !hosted.hasSeatFor(player)) throw roundInProgress(hosted);
        await held?.table.stand(player);
        // While the player was leaving the other table, another request may have given them a seat.
        if (seatedAt(player)) return;
        unqueue(player);
        hosted.seatOrEnqueue(player);
        hub.expect(player);
        return hosted.position(player) > 0;
      },
      requests: {
        sit(client, { id, seat }) {
          const hosted = tables.find(id);
          if (!hosted) throw new Refusal('Masa nu există.');
          return sit(client, hosted, seat);
        },
        async act(client, { action, turn }) {
          const { player } = client;
          const hosted = shownTableOf(client);
          if (!hosted) throw new Refusal('Nu stai la masă.');
          const reply = await hosted.table.act(player.id, action as Action, turn);
          if (!reply.ok) throw new Refusal(reply.error ?? 'Mutare nepermisă.');
        },
        async leave(client, shown) {
          const { id } = client.player;
          unqueue(id);
          const held = shown.id
            ? seatsOf(id).find(hosted => hosted.id === shown.id)
            : shownTableOf(client);
          const isPlaying = held?.table.phase === 'playing';
          if (isPlaying && !agreedToLose(shown, held.id, held.table.round)) return HAS_BEGUN;
          await held?.table.stand(id);
        },
        unqueue: ({ player }) => unqueue(player.id),
        look: ({ player }) => tables.seatedAt(player.id)?.keepBotsAway(),
      },
      tourney: tourneys.open,
      onMaintenance: tables.refundAll,
      async close() {
        closing = true;
        await Promise.all([tourneys.close(), tables.close()]);
      },
    };
  };
