import type { Page } from './page.ts';

export const lobby: Page = {
  file: 'index.html',
  title: 'Veskora',
  stage: [2500, 1600],
  curtain: true,
  routing: true,
  switches: { VQ_GUARD_MENU: 1 },
  body: '',
  scripts: [],
};
