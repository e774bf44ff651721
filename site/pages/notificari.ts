import type { Page } from './markup/page.ts';

/**
 * The page on which players allow notifications in their browser. Like the tournament lobbies, it
 * exists only in Romanian.
 */
export const notices: Page = {
  file: 'notificari.html',
  title: 'Notificări · Veskora',
  unlisted: true,
  // On iPhones, notifications need the portal on the home screen. If the start page leads to the host
  // site, players can add it only from here.
  installable: true,
  body: `
<main class="notices">
  <img src="/assets/icon-192.png" alt="">
  <h1 class="title">Notificări pe telefon</h1>
  <p>Când un prieten te cheamă la un joc și tu nu ești în joc, primești o notificare. O atingi și ajungi direct la masa lui.</p>
  <button id="btnNotices" type="button">🔔 PORNEȘTE NOTIFICĂRILE</button>
  <p id="status" role="status"></p>
</main>`,
  scripts: ['site/shell/app/notificari.ts'],
};
