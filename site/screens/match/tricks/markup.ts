/** Returns the markup that all trick games share; `extra` is what only this game has. */
export const trickMarkup = (extra = ''): string => `
<div id="plates"></div>
<section id="wTrick" aria-label="Cărțile de pe masă"></section>
<p id="wMsg" aria-live="polite"></p>
${extra}
<section id="wInfo" class="pane"></section>
<section id="wScore" class="pane">
  <div id="scoreRows"></div>
  <button id="sheetOpen" class="button alt" type="button">FOAIA DE SCOR</button>
</section>
<section id="wHand" aria-label="Cărțile tale"></section>
<div id="sheet" class="overlay" hidden role="dialog" aria-modal="true" aria-labelledby="sheetTitle">
  <section class="panel">
    <header class="head"><h2 id="sheetTitle" class="title">FOAIA DE SCOR</h2></header>
    <div class="body scroll"><p id="sheetNote"></p><table id="sheetT"></table></div>
    <footer><button id="sheetClose" class="button" type="button">ÎNAPOI LA JOC</button></footer>
  </section>
</div>`;
