import { el } from '../base/dom.ts';
import { card, note } from './parts.ts';

const QUESTIONS: [question: string, answer: string][] = [
  [
    'Jocurile sunt gratuite?',
    'Da. Joci cu credite virtuale pe care le primești gratuit. Nu depui bani și nu ai nimic de plătit.',
  ],
  [
    'Pot câștiga bani reali?',
    'Nu. Creditele nu au valoare în bani: nu se pot retrage și nu se pot schimba în nimic altceva.',
  ],
  [
    'Contul de pe site e același cu cel din aplicație?',
    'Da, dacă intri cu același email, cu Google sau cu Facebook. Ai aceleași credite, același nivel și aceiași prieteni.',
  ],
  [
    'Cum primesc credite?',
    'Din bonusul care vine de câteva ori pe zi, când îți confirmi adresa de email, când te abonezi la newsletter, la fiecare nivel nou și când inviți un prieten.',
  ],
  [
    'Ce fac dacă am rămas fără credite?',
    'Așteaptă următorul bonus. Ora lui o găsești la „Bonusul meu”.',
  ],
  [
    'Nu am primit emailul de confirmare. Ce fac?',
    'Caută-l în Spam sau în Promoții. Dacă nu e nici acolo, apasă „Retrimite emailul” la „Profilul meu”.',
  ],
  [
    'Am uitat parola. Ce fac?',
    'La intrarea în cont apasă „Ai uitat parola?”. Îți trimitem un link cu care alegi o parolă nouă.',
  ],
  [
    'Ce se întâmplă când îmi ascund profilul?',
    'Nu mai apari la căutarea jucătorilor, iar în clasament ești trecut ca jucător ascuns. Prietenii te văd în continuare.',
  ],
];

const link = (href: string, text: string): HTMLElement => el('a', { href, target: '_blank' }, text);

export const helpSection = (): HTMLElement[] => [
  card(
    'Ajutor',
    '',
    ...QUESTIONS.map(([question, answer]) =>
      el('details', {}, el('summary', {}, question), el('p', {}, answer)),
    ),
    el(
      'p',
      { class: 'links' },
      link('/joc-responsabil', 'Joc responsabil'),
      ' · ',
      link('/confidentialitate', 'Politica de confidențialitate'),
      ' · ',
      link('/sterge-cont', 'Ștergerea contului'),
    ),
    note('Site-ul este pentru persoane de peste 18 ani și doar pentru divertisment.'),
  ),
];
