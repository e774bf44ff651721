/** A question as it was written; a match shuffles its answers. */
export interface Question {
  cat: string;
  q: string;
  ok: string;
  wrong: string[];
}

// Pages that play on the game server must not hold the answers, so the rules don't import the
// questions: these come here by themselves where they are loaded.
let bank: Question[] = [];

export const fill = (questions: Question[]): void => {
  bank = questions;
};
export const questions = (): readonly Question[] => bank;
