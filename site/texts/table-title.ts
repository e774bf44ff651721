import { translated } from '../base/text.ts';

const NUMBER = /^Masa \d+$/;

/** Translates a table's name: as a whole if the dictionary contains it, else part by part. */
export function tableTitle(name: string): string {
  const parts = name.split(' · ');
  const numbered = parts.length > 1 && NUMBER.test(parts.at(-1)!);
  const own = numbered ? parts.slice(0, -1) : parts;
  const whole = own.join(' · ');
  const known = translated(whole);
  const title = known === whole ? own.map(translated).join(' · ') : known;
  return numbered ? `${title} · ${translated(parts.at(-1)!)}` : title;
}

/** Returns a table's name without its number, which the table list shows separately. */
export const plainName = (name: string): string => name.replace(/ · Masa \d+$|\s*#\d+$/, '');
