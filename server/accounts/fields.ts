import { domainToASCII, domainToUnicode } from 'node:url';
import { Refusal } from '../../logic/base/error.ts';

export const LONGEST_NAME = 16;

/** Returns the text in one line, without control characters. */
export const tidy = (value: unknown): string =>
  typeof value === 'string' ? value.replace(/[\p{C}\s]+/gu, ' ').trim() : '';

/** Returns a name that the player didn't type here, shortened if necessary. It may be empty. */
export const shortName = (value: unknown): string => tidy(tidy(value).slice(0, LONGEST_NAME));

export function readName(value: unknown): string {
  const name = tidy(value);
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
  // With these characters, a mail server may reject the address or read several addresses.
  const isUnsafe = /[\s\p{C}<>()[\],:;"\\]/u.test(email);
  // Mail servers read a domain in wide letters like the usual one. With many spellings of one
  // address, a client could exceed the limit of e-mails to it.
  const domain = email.replace(/.*@/, '');
  const isUsual = domain === domainToASCII(domain) || domain === domainToUnicode(domain);
  if (isUnsafe || !isUsual || email.length > 254 || !/^[^@]+@[^@.]+(\.[^@.]+)+$/.test(email)) {
    throw new Refusal('Adresa de email nu este corectă.');
  }
  return email;
}
