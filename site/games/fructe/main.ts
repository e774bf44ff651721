import './embedded.css';
import '../../screens/slots/main.ts';
import { forwardClicks } from '../../base/dom.ts';

// Hides the home button when another site embeds the page, because there is no lobby to return to.
if (new URLSearchParams(location.search).get('embedded') === '1')
  document.documentElement.classList.add('vq-embedded');

forwardClicks('btnMenu', 'btnInfo');
