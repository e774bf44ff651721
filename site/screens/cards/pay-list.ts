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

/** A list of hands and what they pay; the paid one can be marked. */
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
    /** Marks the row of a hand, or none. */
    mark(cat?: number): void {
      for (const each of lines) each.line.classList.toggle('paid', each.cat === cat);
    },
  };
}
