import { gamePicture } from './posters.ts';

/** Returns a placeholder for a game that isn't built yet, so that links to it don't fail. */
export const placeholder = (id: string, name: string): string => `
<section class="panel soon">
  <img src="${gamePicture(id)}" alt="">
  <h1 class="title">${name}</h1>
  <p>În curând</p>
  <a class="button" href="../../index.html">Înapoi la meniu</a>
</section>`;
