import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

export type Mail = (to: string, subject: string, text: string) => void;

/** No mail goes out from here: each one is laid into a folder, for its owner's eyes only. */
export function openMail(data: string, now: () => number): Mail {
  const folder = join(data, 'mail');
  let sent = 0;
  return (to, subject, text) => {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    sent++;
    writeFileSync(
      join(folder, `${now()}-${sent}.txt`),
      `To: ${to}\nSubject: ${subject}\n\n${text}\n`,
      { mode: 0o600 },
    );
  };
}
