// What a closed page can't translate is written in the player's own language before it is sent.

const TEXTS = {
  call: {
    ro: ['✉ Invitație la joc', '{0} te cheamă la {1}'],
    en: ['✉ Game invitation', '{0} invites you to {1}'],
    fr: ['✉ Invitation à jouer', '{0} t’invite à {1}'],
    hu: ['✉ Meghívó játékra', '{0} meghívott: {1}'],
  },
  together: {
    ro: ['✉ Invitație la joc', '{0} te cheamă să jucați împreună'],
    en: ['✉ Game invitation', '{0} invites you to play together'],
    fr: ['✉ Invitation à jouer', '{0} t’invite à jouer ensemble'],
    hu: ['✉ Meghívó játékra', '{0} közös játékra hív'],
  },
  tourney: {
    ro: ['🏆 Turneul începe', 'Masa ta de {0} e deschisă. Vino să joci!'],
    en: ['🏆 The tournament is starting', 'Your {0} table is open. Come and play!'],
    fr: ['🏆 Le tournoi commence', 'Ta table de {0} est ouverte. Viens jouer !'],
    hu: ['🏆 Kezdődik a verseny', 'Nyitva az asztalod: {0}. Gyere játszani!'],
  },
};

export type PushText = keyof typeof TEXTS;

export function pushText(text: PushText, lang: string, values: string[]) {
  const forms: Record<string, string[]> = TEXTS[text];
  const [title, body] = forms[lang] ?? forms.ro;
  return { title, body: body.replace(/\{(\d)\}/g, (_, index) => values[index]) };
}
