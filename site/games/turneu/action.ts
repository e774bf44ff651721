/*
 * Chooses what the tournament page offers the player next: a text, often with a button. The choice
 * follows from the state of the evening and the player's own part in it, and the shared tourney
 * screen displays it. Registering, unregistering and following are passed in as actions, while
 * going to the table is done here through its address.
 */
import type { EveningInfo } from '../../../logic/portal/tourneys/evening.ts';
import { icon } from '../../base/icons.ts';
import { fmt } from '../../base/text.ts';
import { type NextStep, showNextStep } from '../../screens/tourney/action.ts';
import { winnerName } from '../../screens/tourney/evening.ts';
import { goTo, tablePage } from './addresses.ts';

export interface TourneyActions {
  register(button?: HTMLButtonElement): void;
  unregister(button: HTMLButtonElement): void;
  /** Opens the live standings. */
  follow(): void;
}

/**
 * The cases are tested in order and each one returns, so a later case relies on the earlier ones
 * having failed.
 */
function nextStep(info: EveningInfo | undefined, actions: TourneyActions): NextStep {
  if (!info) return { text: 'Se încarcă turneul…' };
  const { current: now } = info;
  // Covers both tournaments being switched off and there being no current one; past this point now
  // is set.
  if (!info.enabled || !now) {
    return { text: 'Turneele sunt oprite acum.', subtitle: 'Revino mai târziu.' };
  }
  const { state, me, name, fee, stack, levelMin } = now;
  // Any value of me during registration means that the player is already entered.
  if (state === 'reg' && me) {
    return {
      text: `✓ Ești înscris la ${name}`,
      subtitle: `Te ducem automat la masa ta la start. Ține pagina deschisă sau intră înapoi înainte de ${now.dailyAt || '20:00'}.`,
      look: 'good',
      button: ['done', ['✓ Înscris']],
      undo: ['alt small', ['Renunță (îți primești taxa)'], actions.unregister],
    };
  }
  if (state === 'reg') {
    return {
      text: name,
      subtitle: `Taxă ${fmt(fee)} puncte · ${fmt(stack)} jetoane la start · blindurile cresc la ${levelMin} minute`,
      button: ['large', [icon('trophy'), `Înscrie-te · ${fmt(fee)}`], actions.register],
    };
  }
  if (state === 'done') {
    return {
      champion: true,
      text: `Campion: ${winnerName(now)}`,
      subtitle: 'Înscrierile pentru turneul următor se deschid într-un minut.',
      button: ['alt', ['Rezultate'], actions.follow],
    };
  }
  // Registration and the end are ruled out by now, so the tournament is running and this player
  // still has a seat.
  if (me === 'play') {
    return {
      text: `Joci în turneu${now.final ? ' — la masa finală!' : ''}`,
      subtitle: 'Locul tău se vede în bara turneului de la masă.',
      look: 'good',
      button: ['large', ['Mergi la masa ta ›'], () => goTo(tablePage(now.myTable))],
    };
  }
  // What remains is a running tournament watched by someone who is out, and sees the place
  // reached, or who never took part.
  return {
    text: me === 'out' ? `Ai terminat pe locul ${now.myPlace}` : 'Turneul e în desfășurare',
    subtitle: 'Înscrierile la turneul de mâine se deschid după final.',
    button: ['alt', ['Clasament live'], actions.follow],
  };
}

export const showAction = (info: EveningInfo | undefined, actions: TourneyActions): void =>
  showNextStep(nextStep(info, actions));
