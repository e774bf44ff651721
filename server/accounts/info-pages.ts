import { type Pages, pageOf } from '../web/pages.ts';

/**
 * Serves the information pages linked from the account page, and redirects /jocuri/:id to the game.
 */
export function infoPages(pages: Pages): void {
  for (const [path, [title, text]] of Object.entries(INFO_PAGES)) {
    pages.on('GET', path, () => pageOf(title, text));
  }
  pages.on('GET', '/jocuri/:id', ({ params, search }) => ({
    goTo: `/games/${encodeURIComponent(params.id)}/index.html${search}`,
  }));
}

const INFO_PAGES = {
  '/joc-responsabil': [
    'Joc responsabil',
    `Jocurile Veskora sunt pentru distracție și pentru persoane de peste 18 ani.
Se joacă numai cu credite virtuale: nu se cumpără, nu se schimbă în bani și nu se câștigă bani.
Fă pauze, hotărăște dinainte cât timp joci și oprește-te când nu îți mai face plăcere.
Succesul la jocurile cu credite virtuale nu spune nimic despre jocurile cu bani.`,
  ],
  '/confidentialitate': [
    'Politica de confidențialitate',
    `Păstrăm ce ține de contul tău: numele, adresa de email dacă ai dat una, creditele, nivelul, jocurile jucate, prietenii și mesajele.
Parola este păstrată numai în formă criptată. Dacă intri cu Google, Facebook sau Apple, primim de acolo numele și adresa de email. Pentru un cont nou notăm și dispozitivul, pagina de pe care ai venit și cine te-a invitat.
Prietenii văd când ești online și la ce joc te afli. Numele tău apare în clasamente; din „Contul meu”, la „Setări cont”, îl poți ascunde.
Emailuri cu noutăți primești numai dacă te abonezi și te poți dezabona oricând.
Când ștergi contul, toate aceste date se șterg definitiv. Din copiile de siguranță dispar când acestea sunt înlocuite.
Dacă un prieten a primit un bonus pentru că te-a invitat, rămân doar coduri calculate din adresa de email, din dispozitiv și din contul Google, Facebook sau Apple, ca bonusul să nu se dea de două ori.`,
  ],
  '/sterge-cont': [
    'Ștergerea contului',
    `Deschide „Contul meu”, apoi „Setări cont”, apasă „Șterge contul” și scrie STERGE ca să confirmi. În joc, aceeași opțiune este în fereastra contului.
Contul, creditele, nivelul, prietenii și mesajele se șterg definitiv, imediat. Nu se pot recupera.`,
  ],
} satisfies Record<string, [title: string, text: string]>;
