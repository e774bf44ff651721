/** The rules window behind the info button; `rules` is markup. */
export const rulesPanel = (title: string, rules: string): string => `
<div id="info" class="overlay" role="dialog" aria-labelledby="infoTitle" hidden>
  <section class="panel rules">
    <div class="head"><h2 id="infoTitle" class="title">${title}</h2></div>
    <div class="body scroll">${rules}</div>
    <footer><button id="infoClose" class="button" type="button">ÎNAPOI LA JOC</button></footer>
  </section>
</div>`;
