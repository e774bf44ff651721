import { gamePicture } from './posters.ts';

/** Stands in for a game that is not built yet, so that no link leads nowhere. */
export const soon = (id: string, name: string): string => `
<section class="panel soon">
  <img src="${gamePicture(id)}" alt="">
  <h1 class="title">${name}</h1>
  <p>În curând</p>
  <a class="button" href="../../index.html">Înapoi la meniu</a>
</section>`;
