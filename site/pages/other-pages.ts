import { drawing } from '../base/icons.ts';
import { HOME } from './markup/bar.ts';
import { type Page, PRESSES } from './markup/page.ts';
import { notices } from './notificari.ts';

const CROWN =
  '<svg viewBox="0 0 100 66" aria-hidden="true"><linearGradient id="crown" x2="0" y2="1"><stop stop-color="#fff6cf"/><stop offset=".45" stop-color="#ffc932"/><stop offset="1" stop-color="#a86210"/></linearGradient><path fill="url(#crown)" d="M14 50 6 18a6 6 0 1 1 4-1l19 13L47 9a7 7 0 1 1 6 0l18 21 19-13a6 6 0 1 1 4 1l-8 32Zm1 5h70v10H15Z"/></svg>';

const ACCOUNT = `
<p id="wait" role="status">Se încarcă…</p>
<section id="acc" class="panel" aria-label="Contul meu" hidden>
  <header class="head">
    <div class="brand">${CROWN}<h1 class="title">Contul meu</h1></div>
    <span id="avTop" class="avatar"></span>
    <div class="me">
      <b id="meName" data-noi18n></b>
      <p class="number"><span id="meLvl"></span><span id="mePts"></span></p>
      <div class="progress"><i id="meBar"></i></div>
    </div>
    <div class="plate"><img src="/site/base/pictures/coin.webp" alt="">
      <div><b id="meCred" class="number"></b><p class="label">Credite</p></div></div>
    <button id="closeBtn" class="round close" type="button" aria-label="Închide">${drawing('x')}</button>
  </header>
  <div class="body">
    <nav id="nav" class="tabs upright scroll" aria-label="Secțiunile contului"></nav>
    <div id="main" class="scroll"></div>
  </div>
</section>
<div id="modal" class="overlay shell" role="dialog" aria-modal="true" hidden><section id="mbox" class="panel"></section></div>
<p id="toast" class="toast" role="status" hidden></p>`;

/** Pages that are neither the lobby nor a game. */
export const others: Page[] = [
  {
    file: 'cont.html',
    title: 'Contul meu · Dremova',
    unlisted: true,
    stage: [900, 1250],
    behind: ACCOUNT,
    // The account window is available only on pages with a home button.
    body: HOME,
    scripts: [
      ...PRESSES,
      'site/shell/frame/config.ts',
      'site/shell/frame/translation.ts',
      'VeskRules',
      'VeskCatalog',
      'site/player/profile.ts',
      'site/shell/account.ts',
      'site/cont/main.ts',
    ],
  },
  notices,
  {
    // Players never open this page. Its script translates the small pages that the server
    // generates.
    file: 'server.html',
    title: 'Veskora',
    unlisted: true,
    body: '',
    texts: ['site/pages/server'],
    scripts: [
      'site/shell/frame/translation.ts',
      'site/pages/server/arrive.ts',
      'site/pages/server/password-link.ts',
    ],
  },
  {
    file: 'sold.html',
    title: 'Puncte',
    unlisted: true,
    body: '',
    scripts: ['site/shell/balance.ts'],
  },
];
