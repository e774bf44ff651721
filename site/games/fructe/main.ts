import './embedded.css';
import '../../screens/slots/main.ts';
import { standFor } from '../../base/dom.ts';

// Inside another site's frame there is no lobby to go back to.
if (new URLSearchParams(location.search).get('embedded') === '1')
  document.documentElement.classList.add('vq-embedded');

standFor('btnMenu', 'btnInfo');
