import type { ListedGame } from '../../logic/portal/catalog.ts';
import { gameHref } from '../base/addresses.ts';
import { inPhoneApp, phonePlatform } from '../base/bridge.ts';
import { el } from '../base/dom.ts';
import { openPage } from '../base/navigation.ts';
import { scope } from '../base/scope.ts';
import { VeskProfile } from '../player/profile.ts';
import { modal, tap } from './window.ts';

/** Returns a sentence that begins with the game's name in bold. */
const about = (game: ListedGame, rest: string): HTMLElement =>
  el('p', {}, el('b', {}, game.name), rest);

/**
 * Checks whether the game's page exists: the phone app contains its own copy of the pages, in which
 * newer games are missing.
 */
async function isThere(address: string): Promise<boolean> {
  if (!inPhoneApp() && phonePlatform() === 'web') return true;
  try {
    return (await fetch(address, { cache: 'no-store' })).ok;
  } catch {
    return false;
  }
}

export async function openGame(game: ListedGame, unlocked: boolean): Promise<void> {
  tap();
  if (!unlocked) {
    modal('JOC BLOCAT', [
      about(game, ` se deblochează la nivelul ${game.level}.`),
      'Joacă oricare joc deblocat ca să urci de nivel.',
    ]);
    return;
  }
  if (!game.ready) {
    const rest = ' e deblocat, dar încă se construiește. Revino după următoarea actualizare.';
    modal('ÎN CURÂND', [about(game, rest)]);
    return;
  }
  const address = gameHref(game.id);
  if (!(await isThere(address))) {
    modal('ACTUALIZEAZĂ APLICAȚIA', [
      about(game, ' e un joc nou și nu există încă în aplicația de pe acest telefon.'),
      'Instalează versiunea nouă a aplicației ca să-l poți juca.',
    ]);
    return;
  }
  const prof = VeskProfile.get();
  const last = prof.lastGame;
  const go = () => {
    prof.lastGame = game.id;
    VeskProfile.save();
    openPage(address);
  };
  if (last && last !== game.id && scope.VeskAds) scope.VeskAds.interstitial('game', go);
  else go();
}
