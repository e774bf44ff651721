import { VeskProfile } from '../../player/profile.ts';

// While dice roll, the credit must not tell yet what they will bring.

let held: number | undefined;

export const shownCredit = (): number => held ?? VeskProfile.get().credit;
export const holdCredit = (credit: number | undefined): void => {
  held = credit;
};
