import { isLanguage, LANGS, type Language } from '../../logic/base/languages.ts';
import gameNames from '../../logic/portal/game-names.json' with { type: 'json' };

// Texts of push notifications, translated by the server because no page is open that could do it.
// `{0}` stands for the first value, and `{game}` for the last one.

export type PushText = 'call' | 'together' | 'soon' | 'tourney';

const TEXTS: Record<PushText, Record<Language, [title: string, body: string]>> = {
  call: {
    ro: ['✉ Invitație la joc', '{0} te cheamă la {game}'],
    en: ['✉ Game invitation', '{0} invites you to {game}'],
    fr: ['✉ Invitation à jouer', '{0} t’invite à {game}'],
    hu: ['✉ Meghívó játékra', '{0} meghívott: {game}'],
  },
  together: {
    ro: ['✉ Invitație la joc', '{0} te cheamă să jucați împreună'],
    en: ['✉ Game invitation', '{0} invites you to play together'],
    fr: ['✉ Invitation à jouer', '{0} t’invite à jouer ensemble'],
    hu: ['✉ Meghívó játékra', '{0} közös játékra hív'],
  },
  soon: {
    ro: ['🏆 Turneul începe curând', '{game}: startul e la {0}.'],
    en: ['🏆 The tournament starts soon', '{game}: it starts at {0}.'],
    fr: ['🏆 Le tournoi commence bientôt', '{game} : début à {0}.'],
    hu: ['🏆 Hamarosan kezdődik a verseny', '{game}: kezdés {0}-kor.'],
  },
  tourney: {
    ro: ['🏆 Turneul începe', 'Masa ta de {game} e deschisă. Vino să joci!'],
    en: ['🏆 The tournament is starting', 'Your {game} table is open. Come and play!'],
    fr: ['🏆 Le tournoi commence', 'Ta table de {game} est ouverte. Viens jouer !'],
    hu: ['🏆 Kezdődik a verseny', 'Nyitva az asztalod: {game}. Gyere játszani!'],
  },
};

const gameName = (name: string, lang: string): string => {
  const translations = (gameNames as Record<string, string[]>)[name];
  return translations?.[LANGS.findIndex(({ id }) => id === lang) - 1] ?? name;
};

export function pushText(text: PushText, lang: string, values: string[]) {
  const [title, body] = TEXTS[text][isLanguage(lang) ? lang : 'ro'];
  const game = gameName(values.at(-1)!, lang);
  return { title, body: body.replace('{0}', () => values[0]).replace('{game}', () => game) };
}
