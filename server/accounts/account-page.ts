import { Refusal } from '../../logic/base/error.ts';
import { isLanguage } from '../../logic/base/languages.ts';
import { VeskRules } from '../../logic/index.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';

/**
 * The empty string means that the player hasn't chosen an avatar; the account page then shows the
 * first one.
 */
const AVATARS = ['', ...Array.from({ length: 12 }, (_, i) => `a${i + 1}`)];
const SHOWN_BONUSES = 50;

interface SettingsRow {
  lang: string;
  notify: number;
  hide_profile: number;
  avatar: string;
}

/** Registers the REST calls of the account page. */
export function accountCalls(api: Api, services: Services): void {
  const { store, players, settings, now } = services;

  const settingsOf = (player: number) => {
    const row = store.get<SettingsRow>(
      'SELECT lang, notify, hide_profile, avatar FROM players WHERE id = ?',
      player,
    )!;
    return {
      lang: row.lang,
      notify: row.notify === 1,
      hideProfile: row.hide_profile === 1,
      avatar: row.avatar,
    };
  };

  api.on('GET /api/account', ({ player: { id } }) => {
    const all = settings.all();
    const user = players.user(id);
    const row = VeskRules.levelInfo(all, user.level);
    const timed = VeskRules.timedBonus(all, user, now());
    const games = store.all<{ game: string; rounds: number; won: number; at: number }>(
      `SELECT game, sum(rounds) AS rounds, sum(won) AS won, max(at) AS at FROM tallies
       WHERE player = ? GROUP BY game ORDER BY 4 DESC`,
      id,
    );
    const slots = new Set(
      settings
        .games()
        .filter(game => !game.cat && !game.multi)
        .map(game => game.id),
    );
    const sum = (numbers: number[]): number => numbers.reduce((total, n) => total + n, 0);
    return {
      user,
      level: {
        level: user.level,
        last: row.spins === 0,
        spins: user.spins,
        needSpins: row.spins,
        played: user.played,
        needPlayed: row.played,
        levels: all.levels.length,
        maxBet: row.maxBet,
        bonus: row.bonus,
        table: all.levels,
      },
      settings: settingsOf(id),
      push: { devices: count(store, 'push_devices', id) },
      bonus: {
        ready: timed.ready,
        amount: all.timedBonus.amount,
        nextLabel: 'nextLabel' in timed ? timed.nextLabel : '',
      },
      gamesTotal: settings.games().filter(game => game.enabled && game.ready).length,
      games: games.map(({ game, rounds, won, at }) => ({ game, rounds, won, at })),
      totals: {
        spins: sum(games.filter(({ game }) => slots.has(game)).map(({ rounds }) => rounds)),
        won: sum(games.map(({ won }) => won)),
        bestWin: user.bestWin,
        favorites: count(store, 'favorites', id),
      },
      bonuses: store
        .all<{ type: string; note: string | null; amount: number; at: number }>(
          `SELECT kind AS type, note, amount, at FROM ledger WHERE player = ? AND game IS NULL
           ORDER BY id DESC LIMIT ?`,
          id,
          SHOWN_BONUSES,
        )
        .map(({ type, note, amount, at }) => ({ type, note: note ?? '', amount, at })),
    };
  });

  api.on('POST /api/account/settings', ({ player, body }) => {
    const { lang, notify, hideProfile, avatar } = body;
    const set = (column: string, value: string | number): void => {
      store.run(`UPDATE players SET ${column} = ? WHERE id = ?`, value, player.id);
    };
    if (lang !== undefined && !isLanguage(lang)) {
      throw new Refusal('Limba aceasta nu este disponibilă.');
    }
    if (avatar !== undefined && !AVATARS.includes(avatar as string)) {
      throw new Refusal('Avatarul acesta nu există.');
    }
    store.atomic(() => {
      if (lang !== undefined) set('lang', lang);
      if (avatar !== undefined) set('avatar', avatar as string);
      if (typeof notify === 'boolean') set('notify', Number(notify));
      if (typeof hideProfile === 'boolean') set('hide_profile', Number(hideProfile));
    });
    return { settings: settingsOf(player.id) };
  });
}

const count = (store: Services['store'], table: 'push_devices' | 'favorites', player: number) =>
  store.get<{ n: number }>(`SELECT count(*) AS n FROM ${table} WHERE player = ?`, player)?.n ?? 0;
