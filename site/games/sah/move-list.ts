import { el, need } from '../../base/dom.ts';

/** Shows the moves so far: in each line one of White and one of Black. */
export function moveList() {
  const list = need('moveList');
  let drawn = '';
  return {
    show(moves: string[]) {
      const key = `${moves.length} ${moves.at(-1)}`;
      if (key === drawn) return;
      drawn = key;
      const name = (at: number) =>
        el('span', { class: at === moves.length - 1 && 'new' }, moves[at] ?? '');
      const lines = Array.from({ length: Math.ceil(moves.length / 2) }, (_, i) =>
        el('li', { 'data-noi18n': true }, el('i', {}, `${i + 1}.`), name(2 * i), name(2 * i + 1)),
      );
      const none = el('li', { class: 'none' }, 'Încă nicio mutare');
      list.replaceChildren(...(lines.length > 0 ? lines : [none]));
      if (lines.length > 0) list.scrollTop = list.scrollHeight;
    },
  };
}
