/** Stands in for a game that is not built yet, so that no link leads nowhere. */
export const soon = (name: string): string => `
<section class="panel soon">
  <img src="/assets/menu/logo.webp" alt="Veskora">
  <h1>${name}</h1>
  <p>În curând</p>
  <a class="button gold" href="../../index.html">Înapoi la meniu</a>
</section>`;
