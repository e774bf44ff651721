// Windows that the screens of slot machines open over the stage.

/** Returns the window with the pay table, which the screen fills each time it opens. */
export const infoWindow = (rules: string[], lines = true): string => `
<div id="info" class="overlay" role="dialog" aria-label="Tabel de câștiguri" hidden>
  <div class="panel">
    <header class="head"><h2 class="title">TABEL DE CÂȘTIGURI</h2></header>
    <div class="body scroll">
      <p id="infoSub" class="label"></p>
      <div id="paygrid"></div>
      ${lines ? '<div id="linegrid"></div>' : ''}
      <ul class="rules">${rules.map(rule => `<li>${rule}</li>`).join('')}</ul>
      <button id="infoClose" class="button gold" type="button">ÎNAPOI LA JOC</button>
    </div>
  </div>
</div>`;

export const messageWindow = (): string => `
<div id="modal" class="overlay" role="dialog" aria-labelledby="mTitle" hidden>
  <div class="panel question">
    <h2 id="mTitle" class="title"></h2>
    <p id="mText"></p>
    <div class="choices"><button id="mBtn" class="button" type="button">OK</button></div>
  </div>
</div>`;

/**
 * Returns the celebration of a big win. It isn't a dialog: it has no closing button and ends by
 * itself or with a tap.
 */
export const celebrationWindow = (): string => `
<div id="bigwin" hidden>
  <div class="rays"></div>
  <h2 id="bwTitle" class="title"></h2>
  <b id="bwAmt" class="amount"></b>
  <p>Atinge ecranul pentru a continua</p>
</div>`;
