import { Refusal } from '../../logic/base/error.ts';

export const LONGEST_NAME = 16;

export function readName(value: unknown): string {
  const name = typeof value === 'string' ? value.replace(/[\p{C}\s]+/gu, ' ').trim() : '';
  if (!name) throw new Refusal('Scrie un nume.');
  if (name.length > LONGEST_NAME) {
    throw new Refusal(`Numele poate avea cel mult ${LONGEST_NAME} caractere.`);
  }
  return name;
}

/**
 * Returns the address in lower case, so that addresses can be compared; throws if it is invalid.
 */
export function readEmail(value: unknown): string {
  const email = typeof value === 'string' ? value.trim().toLowerCase() : '';
  if (email.length > 254 || !/^[^\s@<>"]+@[^\s@<>".]+(\.[^\s@<>".]+)+$/.test(email)) {
    throw new Refusal('Adresa de email nu este corectă.');
  }
  return email;
}
