import type { Page } from './page.ts';

/** Pages that are neither the lobby nor a game. */
export const others: Page[] = [
  { file: 'cont.html', title: 'Contul meu · Dremova', stage: [900, 1250], body: '', scripts: [] },
];
