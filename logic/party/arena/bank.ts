/** A quiz question as stored. Each match shuffles the answers. */
export interface Question {
  cat: string;
  q: string;
  ok: string;
  wrong: string[];
}

// The rules don't import the questions, because pages that play on the game server must not contain
// the answers. The module with the questions passes them to `setQuestions` when it is loaded.
let bank: Question[] = [];

export const setQuestions = (questions: Question[]): void => {
  bank = questions;
};
export const questions = (): readonly Question[] => bank;
