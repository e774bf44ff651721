import { Refusal } from '../../logic/base/error.ts';
import { whole } from '../../logic/base/input.ts';
import { VeskRules } from '../../logic/index.ts';
import { DAY, weekStart } from '../base/week.ts';
import { secret } from '../players.ts';
import { openRankings, PINBALL } from '../rankings.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';

/**
 * Playing time beyond this many seconds doesn't raise the accepted score, because a page may stay
 * open all day without being played.
 */
const LONGEST_S = 900;
/**
 * Returns the highest score accepted after this playing time. Higher scores are forged: real ones
 * stay below it, even with lucky shots that are worth two million points.
 */
const maxScore = (seconds: number): number => {
  const s = Math.min(LONGEST_S, seconds);
  return Math.min(150_000 * s, 10_000_000 + 40_000 * s);
};

/**
 * Pinball runs in the browser. The server handles the stakes, the best scores and the weekly
 * ranking.
 */
export function pinballCalls(api: Api, services: Services): void {
  const { store, players, ledger, settings, now } = services;
  const rankings = openRankings(store, now);

  function standings(player: number) {
    const best = store.get<{ score: number | null }>(
      'SELECT max(score) AS score FROM pinball_games WHERE player = ?',
      player,
    );
    const { top, me } = rankings.read(PINBALL, player);
    return {
      best: best?.score ?? 0,
      top: top.map(({ id, name, hidden, points: score }, i) => ({
        rank: i + 1,
        name: hidden ? 'Jucător' : name,
        score,
        me: id === player,
      })),
      me: me && { rank: me.rank, score: me.points },
    };
  }

  api.on('GET /api/pinball/state', ({ player }) => ({
    stakes: settings.all().pinball.stakes,
    ...standings(player.id),
  }));

  api.on('POST /api/pinball/start', ({ player, body }) => {
    if (!settings.isOpen('pinball')) throw new Refusal('Jocul este temporar indisponibil.');
    const all = settings.all();
    const stake = whole(body.stake, 1);
    if (!stake || !all.pinball.stakes.includes(stake)) {
      throw new Refusal('Miza nu este disponibilă.', 400, 'bad_bet');
    }
    const gid = secret();
    const levelUp = ledger.change(player.id, ({ prof, entry, tally }) => {
      if (prof.credit < stake) throw new Refusal('Nu ai destul credit pentru miză.', 400, 'credit');
      prof.credit -= stake;
      entry('stake', -stake, { game: 'pinball', round: gid });
      const up = VeskRules.recordSpin(all, prof, stake);
      tally('pinball', 1, 0, up);
      store.run(
        'INSERT INTO pinball_games (id, player, week, started_at) VALUES (?, ?, ?, ?)',
        gid,
        player.id,
        weekStart(now()),
        now(),
      );
      return up;
    });
    return { gid, levelUp, profile: players.profile(player.id) };
  });

  api.on('POST /api/pinball/end', ({ player, body }) => {
    const score = whole(body.score, 0);
    if (score === undefined) throw new Refusal('Scorul nu poate fi citit.');
    const game = store.get<{ id: string; started_at: number }>(
      'SELECT id, started_at FROM pinball_games WHERE id = ? AND player = ? AND score IS NULL',
      String(body.gid),
      player.id,
    );
    if (!game) throw new Refusal('Jocul acesta s-a încheiat deja.');
    // If the clock was set back during the game, the difference is negative.
    if (score > maxScore(1 + Math.abs(now() - game.started_at) / 1000)) {
      throw new Refusal('Scorul nu se potrivește cu timpul jucat.', 400, 'score');
    }
    store.atomic(() => {
      store.run(
        'UPDATE pinball_games SET score = ?, week = ? WHERE id = ?',
        score,
        weekStart(now()),
        game.id,
      );
      rankings.raise(PINBALL, player.id, score);
      // Keeps only the player's best finished game, and unfinished games that were started less
      // than a day ago.
      store.run(
        `DELETE FROM pinball_games WHERE player = ? AND
         (score < (SELECT max(score) FROM pinball_games WHERE player = ?) OR
          score IS NULL AND started_at < ?)`,
        player.id,
        player.id,
        now() - DAY,
      );
    });
    return standings(player.id);
  });
}
