import { tidy } from './fields.ts';

const LONGEST_REASON = 500;

export interface MailError extends Error {
  code?: string;
  /**
   * The SMTP command that failed, or "API" if nothing was sent. Undefined if the e-mail's file can't
   * be read.
   */
  command?: string;
  /** The mail server's reply. */
  response?: string;
  /** Whether the mail server said that a further attempt would fail, too. */
  permanent?: boolean;
}

/**
 * Returns whether the failure concerns only this e-mail, for example because the address doesn't
 * exist. Codes like 5.7.1 mean that the mail server accepts nothing from this sender.
 */
export const isAboutMessage = ({ code, command, response = '' }: MailError): boolean =>
  !command ||
  (command === 'API' && code === 'EENVELOPE') ||
  (['RCPT TO', 'DATA'].includes(command) && !/^\d+[ -]5\.7\./.test(response));

/**
 * Returns the error message for the log. Mail servers may quote what they received. Long words are
 * left out, because they may be the code in a link that opens the account, or the encoded password;
 * addresses, so that the same failure at several e-mails gives the same reason.
 */
export const reasonOf = ({ message }: Error): string =>
  tidy(message)
    .replace(/\S*@\S*|[\w+/=-]{20,}/g, '…')
    .slice(0, LONGEST_REASON);
