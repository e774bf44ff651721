import { need } from '../base/dom.ts';
import { redraw } from './state.ts';

export const SECTIONS = [
  { key: 'profil', text: 'Profilul meu', sign: 'user-round' },
  { key: 'setari', text: 'Setări cont', sign: 'gear-six' },
  { key: 'istoric', text: 'Istoric jocuri', sign: 'history' },
  { key: 'bonus', text: 'Bonusul meu', sign: 'gift' },
  { key: 'clasament', text: 'Clasament', sign: 'trophy' },
  { key: 'nivel', text: 'Nivel și progres', sign: 'chart-column' },
  { key: 'ajutor', text: 'Ajutor', sign: 'headset' },
] as const;

type Section = (typeof SECTIONS)[number]['key'];

const known = (key: string): Section => SECTIONS.find(each => each.key === key)?.key ?? 'profil';

let current = known(location.hash.slice(1));

export const section = (): Section => current;
export const isOpen = (key: Section): boolean => current === key;

/** Opens a section and adds it to the URL, so that reloading the page shows the same section. */
export function go(key: Section): void {
  current = key;
  history.replaceState(history.state, '', `#${key}`);
  redraw();
  need('main').scrollTop = 0;
  scrollTo(0, 0);
}
