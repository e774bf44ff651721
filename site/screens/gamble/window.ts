interface Parts {
  /** Element ids that differ from screen to screen. */
  pyramid: string;
  face: string;
  hint?: string;
  /** Picture that is shown blurred in the background. */
  scene?: string;
  /**
   * Pictures of the red and the black card back, loaded when they become visible. Without them, CSS
   * draws the backs.
   */
  backs?: [red: string, black: string];
}

const back = (colour: string, picture?: string): string =>
  `<span class="gback ${colour}">${picture ? `<img src="${picture}" alt="" loading="lazy">` : '<b>?</b>'}</span>`;

/**
 * Returns the HTML of the full-screen red-or-black gamble: ladder, card, colour buttons, stake and
 * collect buttons.
 */
export const gambleWindow = ({
  pyramid,
  face,
  scene,
  hint = 'Ghicește culoarea cărții și dublezi câștigul',
  backs = ['', ''],
}: Parts): string => `
<div id="gamble" class="overlay gfull" role="dialog" aria-label="Dublaj" hidden>
  ${scene ? `<img class="gscene" src="${scene}" alt="">` : ''}<div class="grays"></div>
  <h2 class="title">DUBLAJ</h2>
  <p class="gsub">${hint}</p>
  <div class="gladder">
    <span class="label">PIRAMIDA CÂȘTIGULUI</span>
    <div id="${pyramid}" class="pyr"></div>
  </div>
  <div id="gCardBox">
    ${back('red', backs[0])}${back('black', backs[1])}
    <img id="${face}" class="gface" alt="">
  </div>
  <div class="gtray"><span class="glab">ULTIMELE CĂRȚI</span><div id="gHist" class="ghist"></div></div>
  <div class="gchoice">
    <button id="gRed" class="button danger" type="button"><i>♥</i><span>Roșu</span><i>♦</i></button>
    <button id="gBlack" class="button alt" type="button"><i>♠</i><span>Negru</span><i>♣</i></button>
  </div>
  <div class="gside">
    <div class="plate"><span class="label">MIZĂ</span><b id="gStake" class="number">0</b></div>
    <div class="plate"><span class="label">CÂȘTIG POSIBIL</span><b id="gNext" class="amount">0</b></div>
    <button id="gHalf" class="button violet" type="button">ÎNCASEAZĂ ½</button>
    <button id="gCollect" class="button large" type="button">ÎNCASEAZĂ</button>
    <p id="gMsg" role="status"></p>
  </div>
</div>`;
