/*
 * Chooses the one call to action that the lobby shows for the state of the tournament and the
 * player's part in it. A chain of early returns turns the info into texts and buttons, and the
 * result goes to `showNextStep`, which the other lobby code uses too. Since the first match wins,
 * the order of the checks matters. The registration callbacks are only attached to buttons here;
 * no request is sent while the text is being chosen.
 */
import type { Info } from '../../../../logic/portal/tourneys/knockout.ts';
import { icon } from '../../../base/icons.ts';
import { fmt } from '../../../base/text.ts';
import { type NextStep, showNextStep } from '../action.ts';
import { goTo, tablePage } from './addresses.ts';

export interface RegistrationActions {
  register(button?: HTMLButtonElement): void;
  unregister(button: HTMLButtonElement): void;
}

function nextStep(info: Info | undefined, registration: RegistrationActions): NextStep {
  if (!info) return { text: 'Se încarcă turneul…' };
  const { current: now, rounds, seats } = info;
  if (!info.enabled || !now) {
    return { text: 'Turneele sunt oprite acum.', subtitle: 'Revino mai târziu.' };
  }
  const { me, name, fee, winner } = now;
  if (now.state === 'reg' && me) {
    return {
      text: `✓ Ești înscris la ${name}`,
      subtitle:
        'La start ești dus automat la masa ta. Primești notificare cu 30 și cu 5 minute înainte.',
      look: 'good',
      button: ['done', ['✓ Înscris']],
      undo: ['alt small', ['Renunță (îți primești taxa)'], registration.unregister],
    };
  }
  // Only players who haven't entered get here, because the branch above has already returned for
  // the others.
  if (now.state === 'reg') {
    return {
      text: name,
      subtitle: `Taxă ${fmt(fee)} puncte · ${rounds.join(' → ')} · ${seats} jucători la masă`,
      button: ['large', [icon('trophy'), `Înscrie-te · ${fmt(fee)}`], registration.register],
    };
  }
  // Checked before `me.st`, so the champion is shown to everyone once the tournament is done, even
  // to a player whose own state still says 'play' or 'wait'.
  if (now.state === 'done') {
    return {
      champion: true,
      text: `Campion: ${winner?.name ?? '–'}`,
      subtitle: 'Înscrierile pentru turneul următor se deschid într-un minut.',
    };
  }
  if (me?.st === 'play') {
    return {
      text: `Joci în turneu · ${me.round}`,
      subtitle: 'Masa ta te așteaptă.',
      look: 'good',
      button: ['large', ['Mergi la masa ta ›'], () => goTo(tablePage(info))],
    };
  }
  if (me?.st === 'wait') {
    return {
      text: 'Te-ai calificat!',
      subtitle:
        'Masa următoare se deschide când se termină și cealaltă masă din schema ta. Te ducem acolo automat.',
      look: 'good',
    };
  }
  // What remains is a running tournament seen by someone who was knocked out or has no part in it.
  return {
    text: me?.st === 'out' ? `Ai terminat pe locul ${me.place}` : 'Turneul e în desfășurare',
    subtitle: 'Înscrierile la turneul de mâine se deschid după final.',
  };
}

export const showAction = (info: Info | undefined, registration: RegistrationActions): void =>
  showNextStep(nextStep(info, registration));
