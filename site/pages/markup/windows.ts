/**
 * Returns the rules window, which the info button opens. `rules` is markup, and so are `buttons`,
 * which are inserted before the button that closes the window.
 */
export const rulesPanel = (title: string, rules: string, buttons = ''): string => `
<div id="info" class="overlay" role="dialog" aria-labelledby="infoTitle" hidden>
  <section class="panel rules">
    <div class="head"><h2 id="infoTitle" class="title">${title}</h2></div>
    <div class="body scroll">${rules}</div>
    <footer>${buttons}<button id="infoClose" class="button" type="button">ÎNAPOI LA JOC</button></footer>
  </section>
</div>`;

/** The window for questions that the player has to confirm. */
export const QUESTION = `<div id="modal" class="overlay" hidden role="alertdialog" aria-modal="true" aria-labelledby="mTitle" aria-describedby="mText">
  <section class="panel question">
    <h2 id="mTitle" class="title"></h2>
    <p id="mText"></p>
    <div id="mBtns" class="choices"></div>
  </section>
</div>`;
