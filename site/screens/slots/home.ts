import { need } from '../../base/dom.ts';
import { goHome } from '../../base/navigation.ts';
import { emit } from './published-events.ts';
import { silence } from './sounds.ts';

// A slot machine keeps an open win, so the Home button works even before the game has started.
need('btnHome').addEventListener('click', () => {
  emit('home');
  silence();
  goHome();
});
