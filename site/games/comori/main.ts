/*
 * Connects this page's own buttons and player plate to the shared slot screen, which the first
 * import loads. Clicks on the extra buttons are passed on to the shared ones, and an observer
 * copies the muted look. Once the profile is ready, the plate is filled and then refreshed by a
 * timer, and the reel windows are shaped, again after each resize.
 */
import '../../screens/slots/main.ts';
import { byId, forwardClicks, need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { shapeWindows } from './drum.ts';

forwardClicks('btnMenu', 'btnHome');
forwardClicks('btnSnd2', 'btnSound');
forwardClicks('btnInfoTop', 'btnInfo');
forwardClicks('plProf', 'btnAccount');

const sound = need('btnSound');
const followSound = () =>
  need('btnSnd2').classList.toggle('muted', sound.classList.contains('muted'));
// The observer reports only later changes, so followSound also runs once when the profile is
// ready.
new MutationObserver(followSound).observe(sound, { attributes: true, attributeFilter: ['class'] });

need('btnFull').addEventListener('click', () => {
  const change = document.fullscreenElement
    ? document.exitFullscreen()
    : document.documentElement.requestFullscreen?.(); // missing on some phones
  change?.catch(() => {}); // the browser may refuse
});

/** Shown for players who haven't chosen a name. */
const NAMELESS = 'Jucător';

function showPlayer(): void {
  const { name, level } = VeskProfile.get();
  const shown = name || NAMELESS;
  const plate = need('plName');
  // Players' names must not be translated, but this placeholder is.
  plate.toggleAttribute('data-noi18n', shown !== NAMELESS);
  setText(plate, shown);
  setText(byId('plLvl'), level || 1);
}

void VeskProfile.ready().then(() => {
  followSound();
  showPlayer();
  setInterval(showPlayer, 1500);
  shapeWindows();
  addEventListener('resize', () => setTimeout(shapeWindows, 60));
});
