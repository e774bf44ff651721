import { Refusal } from '../../logic/base/error.ts';
import { VeskRules } from '../../logic/index.ts';
import type { Services } from '../services.ts';
import type { Api } from '../web/api.ts';

export function bonusCalls(api: Api, services: Services): void {
  const { store, players, ledger, settings, now } = services;

  api.on('POST /api/bonus/welcome', ({ player }) => {
    const claim = ledger.change(player.id, ({ prof, entry }) => {
      const amount = VeskRules.launchBonus(settings.all(), prof);
      if (amount > 0) {
        prof.credit += amount;
        prof.loginClaimed++;
        entry('bonus_welcome', amount);
      }
      return amount;
    });
    return { amount: claim, profile: players.profile(player.id) };
  });

  api.on('POST /api/bonus/timed', ({ player }) => {
    const claim = ledger.change(player.id, ({ prof, entry }) => {
      const amount = VeskRules.claimTimed(settings.all(), prof, now());
      entry('bonus_timed', amount);
      return amount;
    });
    return { amount: claim, profile: players.profile(player.id) };
  });

  api.on('POST /api/newsletter', ({ player, body }) => {
    if (body.consent !== true) throw new Refusal('Bifează acordul ca să te abonezi.');
    if (!players.user(player.id).email) throw new Refusal('Ai nevoie de o adresă de email.');
    const amount = ledger.change(player.id, ({ prof, entry }) => {
      store.run('UPDATE players SET newsletter = 1 WHERE id = ?', player.id);
      // Subscribing again after unsubscribing pays no second bonus.
      const paid = store.get(
        "SELECT 1 FROM ledger WHERE player = ? AND kind = 'newsletter' AND game IS NULL",
        player.id,
      );
      if (paid) return 0;
      const bonus = settings.all().promo.newsBonus;
      prof.credit += bonus;
      entry('newsletter', bonus);
      return bonus;
    });
    return {
      amount,
      already: amount === 0,
      profile: players.profile(player.id),
      user: players.user(player.id),
    };
  });

  api.on('POST /api/newsletter/off', ({ player }) => {
    store.run('UPDATE players SET newsletter = 0, rev = rev + 1 WHERE id = ?', player.id);
    return { user: players.user(player.id) };
  });

  api.on('GET /api/referrals', ({ player }) => {
    const came = store.get<{ joined: number }>(
      'SELECT count(*) AS joined FROM players WHERE invited_by = ?',
      player.id,
    );
    const got = store.get<{ paid: number; earned: number }>(
      `SELECT count(*) AS paid, coalesce(sum(amount), 0) AS earned FROM ledger
       WHERE player = ? AND kind = 'ref_bonus' AND game IS NULL`,
      player.id,
    );
    return {
      bonus: settings.all().promo.refBonus,
      joined: came?.joined ?? 0,
      paid: got?.paid ?? 0,
      earned: got?.earned ?? 0,
    };
  });
}
