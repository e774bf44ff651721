import { el } from '../../base/dom.ts';

interface PayRow {
  cat: number;
  name: string;
  pay: string;
}

interface Board {
  title?: string;
  rows: PayRow[];
  notes?: (string | false)[];
}

/** Lists hands and their payouts; the row of the paid hand can be marked. */
export function payList(host: HTMLElement, { title, rows, notes = [] }: Board) {
  const inList = host.matches('ul');
  const lines = rows.map(({ cat, name, pay }) => ({
    cat,
    line: el('li', {}, el('span', {}, name), el('b', {}, pay)),
  }));
  const items = lines.map(({ line }) => line);
  host.replaceChildren(
    ...(title ? [el('h2', {}, title)] : []),
    ...(inList ? items : [el('ul', {}, ...items)]),
    ...notes.filter(Boolean).map(note => el('p', {}, note)),
  );
  return {
    /** Marks the row of a hand category; without a category it removes the mark. */
    mark(cat?: number): void {
      for (const each of lines) each.line.classList.toggle('paid', each.cat === cat);
    },
  };
}
