import { list, own } from '../../logic/base/input.ts';
import { tableConfig } from '../../logic/match/config.ts';
import type { Action, AnyGame } from '../../logic/match/game.ts';
import { type Human, isHuman } from '../../logic/match/seats.ts';
import type { Hooks, MatchTable } from '../../logic/match/table.ts';
import { creditHooks } from './credit.ts';
import { openInterrupted } from './interrupted.ts';
import { ARRIVAL_MS, MatchPlace } from './match-place.ts';
import type { OpenSpace, Room, Space, Visitor } from './space.ts';
import { stillOn } from './standing.ts';
import { openTourneyTable, type TourneyTable } from './tourney.ts';
import { openWords } from './words.ts';

const IDLE = 'Te-ai ridicat de la masă: la ultima partidă nu ai făcut nicio mutare.';
const GAVE_UP = 'Ai lipsit prea mult: partida s-a încheiat fără tine.';
const STOOD_UP = 'Ai lipsit prea mult și te-ai ridicat de la masă.';
const PLAYED = 'Cât ai lipsit, s-a jucat pentru tine.';

const peopleAt = (places: { table: MatchTable }[]) =>
  places
    .flatMap(({ table }) => table.seats.filter(isHuman))
    .flatMap(seat => (seat.left ? [] : seat.uid));

/** Hosts the tables of one match game: as many of each kind as are needed. */
export const matchTables =
  (game: string, rules: AnyGame): OpenSpace =>
  (room: Room): Space => {
    const { services } = room;
    let closing = false;
    /** Pages that were sent elsewhere while the server stops would find nobody there. */
    const send: Room['send'] = (...news) => {
      if (!closing) room.send(...news);
    };
    const words = openWords({ ...room, send });
    const places: MatchPlace[] = [];
    const tourneys = new Set<TourneyTable>();
    const staked = openInterrupted(services.facts, `playing-${game}`);
    const entered = openInterrupted(services.facts, `playing-turneu-${game}`);
    const noteEntered = () => entered.note(peopleAt([...tourneys]));
    const section = () => own(services.settings.all(), game);
    const rows = () => list(own(section(), 'tables'));
    const rowOf = (tpl: string) => rows().find(row => String(own(row, 'id')) === tpl);

    const machine: Partial<Hooks> = {
      rnd: services.rnd,
      think: (_, g, seat) => services.thinking.think(game, g, seat),
    };
    const hooksOf = (id: string): Partial<Hooks> => {
      const bank = room.bank(id);
      const { debit, credit } = creditHooks(bank);
      return {
        ...machine,
        credit,
        debit,
        async extra(seat, amount) {
          const player = Number(seat.uid);
          const taken = Math.min(amount, services.players.profile(player).credit);
          if (!bank.take(player, taken)) return 0;
          seat.staked += taken;
          return taken;
        },
        onChange: table => changed(table),
        onLeave: ({ uid, ...seat }) => leaves(Number(uid), id, seat),
      };
    };

    /** One more table for a row of the settings; the first has the row's own id. */
    const open = (row: unknown): void => {
      const cfg = tableConfig(game, section(), row, places.length + 1);
      const id = places.some(place => place.id === cfg.id) ? `${cfg.id}-${cfg.seq}` : cfg.id;
      places.push(new MatchPlace(room, { ...cfg, id }, hooksOf(id), rules));
    };

    /** Settings may change any moment; a table takes them up when nobody is at it. */
    const renew = (place: MatchPlace): void => {
      const row = rowOf(place.tpl);
      // A finished match stays on the screens until its pause ends.
      const idle = place.table.phase === 'waiting' && place.empty();
      if (row && idle) place.setUp(tableConfig(game, section(), row, place.seq));
    };
    const follow = (): void => {
      places.forEach(renew);
      for (const row of rows()) {
        const id = String(own(row, 'id'));
        if (!places.some(({ tpl }) => tpl === id)) open(row);
      }
    };
    follow();
    services.settings.onChange(follow);

    const isPlaying = (place: MatchPlace): boolean => place.table.phase === 'playing';
    const playing = new WeakMap<MatchPlace, string>();
    /** A move changes nothing here, and there may be many tables to go through. */
    const noteStaked = (place: MatchPlace): void => {
      const people = isPlaying(place) ? peopleAt([place]).join() : '';
      if (people === (playing.get(place) ?? '')) return;
      playing.set(place, people);
      staked.note(peopleAt(places.filter(isPlaying)));
    };

    const changed = (table: MatchTable): void => {
      const place = places.find(each => each.table === table);
      if (!place) return;
      room.changed(place);
      // While the server stops, tables end one after the other, and nobody gets a seat.
      if (closing) return;
      noteStaked(place);
      // The table reports from within its work; whoever waits is seated after it.
      queueMicrotask(() => {
        place.attend(seatedAt);
        renew(place);
      });
      const row = rowOf(place.tpl);
      const kind = places.filter(({ tpl }) => tpl === place.tpl);
      if (row && kind.every(each => each.busy())) open(row);
    };

    /**
     * Every table that somebody needs, and one free table of each kind. Free ones come first, by
     * kind: the next of a kind stands where the one before stood, under whoever is about to choose.
     */
    const lines = (): object[] => {
      const free = new Set<string>();
      const kinds = rows().map(row => String(own(row, 'id')));
      const rank = (place: MatchPlace): number =>
        place.busy() ? kinds.length : kinds.indexOf(place.tpl);
      return places
        .filter(place => {
          const spare = place.empty() && (free.has(place.tpl) || !rowOf(place.tpl));
          if (!place.busy()) free.add(place.tpl);
          return !spare;
        })
        .map(place => ({ place, rank: rank(place) }))
        .sort((a, b) => a.rank - b.rank)
        .map(({ place }) => place.line());
    };

    /** A tournament calls its players away from the other tables. */
    const seatedAt = (player: number): MatchPlace | TourneyTable | undefined =>
      [...tourneys, ...places].find(({ table }) => table.seatOf(player) >= 0);
    const placeOf = (player: number) => places.find(({ table }) => table.seatOf(player) >= 0);
    const queuedAt = (player: number) => places.find(place => place.position(player) > 0);
    const unqueue = (player: number): void => queuedAt(player)?.unqueue(player);

    const seatsOf = (player: number): (MatchPlace | TourneyTable)[] =>
      [...tourneys, ...places].filter(({ table }) => table.seatOf(player) >= 0);
    /** Where the player sits; of several tables the one that the page shows. */
    const heldBy = ({ player, watched }: Visitor) => {
      const shown = watched() as MatchPlace | TourneyTable | undefined;
      return shown && shown.table.seatOf(player.id) >= 0 ? shown : seatedAt(player.id);
    };

    const leaves = (player: number, id: string, { left, awaited, idle }: Partial<Human>): void => {
      send(player, 'left', { id });
      if (idle && !left) words.tell(player, IDLE);
      else if (awaited) words.tell(player, left ? GAVE_UP : STOOD_UP);
    };

    const sit = ({ player, watch }: Visitor, place: MatchPlace, seat: unknown): object => {
      const held = seatedAt(player.id);
      if (held === place) return { state: watch(place) };
      if (held) throw new Error(`Stai deja la ${held.name}.`);
      room.checkOpen();
      place.admit(player.id);
      if (queuedAt(player.id) !== place) unqueue(player.id);
      if (place.free(player.id)) {
        unqueue(player.id);
        place.sit(player.id, seat);
        return { state: watch(place) };
      }
      const pos = place.enqueue(player.id);
      return { queued: true, pos, state: watch(place) };
    };

    return {
      lines,
      seatedAt,
      find: id => [...tourneys, ...places].find(place => place.id === id),
      lobby(player) {
        const [called, held] = seatsOf(player);
        const both = held?.table.phase === 'playing' && {
          // Nobody is led out of a match unasked.
          seatedAt: held.id,
          calledTo: { id: called.id, waitMs: called.table.view(player).timeLeft },
        };
        return { queuedAt: queuedAt(player)?.id ?? null, ...both };
      },
      came(player) {
        const returned =
          (staked.take(player) && 'Serverul a fost repornit. Miza s-a întors în cont.') ||
          (entered.take(player) && 'Serverul a fost repornit. Taxa turneului s-a întors în cont.');
        const held = seatsOf(player);
        // Whoever has several seats is at the one that the page shows.
        const played = held.length === 1 && held[0].table.back(player) > 0;
        words.catchUp(player, returned || (played && PLAYED) || undefined);
        queuedAt(player)?.table.lookRound();
      },
      shows(player, shown) {
        const held = seatsOf(player);
        if (!held.some(place => place === shown)) return;
        for (const place of held) {
          if (place === shown) place.table.back(player);
          else place.table.away(player);
        }
      },
      gone(player, silentMs) {
        for (const place of seatsOf(player)) {
          const { table } = place;
          const cup = !(place instanceof MatchPlace);
          // Whoever misses the start of a tournament's match is out, as if beaten.
          if (cup && table.phase === 'waiting') table.expect(player, ARRIVAL_MS);
          else table.away(player, silentMs);
        }
        queuedAt(player)?.table.lookRound();
      },
      missing: unqueue,
      call(player, friend, ms) {
        if (queuedAt(player)) throw new Error('Poți chema prieteni când ai un loc la masă.');
        placeOf(player)?.call(player, friend, ms);
      },
      decline: (friend, id) => places.find(place => place.id === id)?.decline(friend),
      async welcome(player, id, quit = false) {
        const place = places.find(each => each.id === id);
        const held = seatedAt(player);
        if (!place) return;
        const plays = held?.table.phase === 'playing';
        if (held === place) {
          // Called back to the own seat, which waits for the page; a running match has its own time.
          if (!plays) place.awaitArrival(player);
          return;
        }
        // A tournament's match is not given up in passing.
        if (plays && !(quit && held instanceof MatchPlace)) {
          throw new Error(`Joci la ${held.name}. Termină întâi partida.`);
        }
        room.checkOpen();
        place.admit(player);
        // Nobody pays for a place in the queue, nor gives up a seat in another game for it.
        if (quit && !place.free(player)) throw stillOn(place);
        await held?.table.stand(player);
        // Another press may have led to a seat meanwhile.
        if (seatedAt(player)) return;
        unqueue(player);
        place.welcome(player);
        room.expect(player);
      },
      requests: {
        sit(visitor, { id, seat }) {
          const place = places.find(each => each.id === id);
          if (!place) throw new Error('Masa nu există.');
          return sit(visitor, place, seat);
        },
        async act(visitor, { action }) {
          const { player } = visitor;
          const place = heldBy(visitor);
          if (!place) throw new Error('Nu stai la masă.');
          const reply = await place.table.act(player.id, action as Action);
          if (!reply.ok) throw new Error(reply.error ?? 'Mutare nepermisă.');
        },
        async leave(visitor, { id }) {
          const { player } = visitor;
          const held = id ? seatsOf(player.id).find(place => place.id === id) : heldBy(visitor);
          await held?.table.stand(player.id);
        },
        unqueue: ({ player }) => unqueue(player.id),
        look: ({ player }) => placeOf(player.id)?.look(),
      },
      tourney(match) {
        const tourney = openTourneyTable({ ...room, send }, match, rules, machine);
        tourneys.add(tourney);
        noteEntered();
        for (const { uid } of match.entrants) {
          if (uid === undefined) continue;
          unqueue(uid);
          const held = placeOf(uid)?.table;
          // Nobody is taken out of a match: the player decides which to lose.
          const plays = held?.phase === 'playing';
          if (!plays) void held?.stand(uid);
          if (plays || !room.connected(uid)) tourney.table.expect(uid, ARRIVAL_MS);
          room.send(uid, 'seated', { id: tourney.id, waitMs: ARRIVAL_MS });
          const name = services.settings.gameName(game) ?? game;
          services.push.tell(uid, 'tourney', [name], { game, table: tourney.id });
        }
        return {
          partOf: tourney.partOf,
          isWatched: () => room.isWatched(tourney),
          async close() {
            await tourney.table.close();
            tourneys.delete(tourney);
            noteEntered();
          },
        };
      },
      async close() {
        closing = true;
        await Promise.all([...tourneys, ...places].map(({ table }) => table.close()));
      },
    };
  };
