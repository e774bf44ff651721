import { byId } from '../../base/dom.ts';
import { whenIdle } from '../../base/idle.ts';
import { reducedMotion } from '../../base/motion.ts';
import { playClip } from '../../screens/cards/clip.ts';

const CLIPS = {
  deal: { video: 'vDeal', until: 7.8, rate: 1.8, fadeMs: 650 },
  board: { video: 'vBoard', until: 4.35, rate: 1.6, fadeMs: 0 },
};

/**
 * Loads the films of the dealer in the background. Until they are loaded, the table is played
 * without them.
 */
export const loadFilms = (): void =>
  whenIdle(() => {
    if (reducedMotion()) return;
    for (const { video } of Object.values(CLIPS)) {
      byId<HTMLVideoElement>(video)?.setAttribute('preload', 'auto');
    }
  });

/** Plays a film of the dealer; resolves when her hands are off the table again. */
export function playFilm(name: keyof typeof CLIPS): Promise<void> {
  const { video, ...part } = CLIPS[name];
  const layer = document.querySelector('.bg.live');
  return playClip(byId<HTMLVideoElement>(video), {
    ...part,
    show(on) {
      layer?.classList.toggle('fadeout', !on && part.fadeMs > 0);
      if (on) layer?.classList.add(`p-${name}`);
      else setTimeout(() => layer?.classList.remove(`p-${name}`, 'fadeout'), part.fadeMs);
    },
  });
}
