import type { Border, Box } from './frame.ts';
import type { Pattern, PlateForm } from './plate.ts';
import type { Layer } from './scene.ts';
import type { SymbolArt } from './symbol.ts';

// Everything that is one game's own, as data. The engine knows no game by name.

export interface Game {
  name: string;
  colours: [night: string, shade: string, body: string, light: string, accent: string];
  metal: string; // edges of letters, ribbons and the reel frame
  letters?: string; // enamel inside the letters, else the body colour
  neon?: string; // a glowing line of this colour round everything, in place of ink and shadow
  ribbon: string;
  plate: { form: PlateForm; rim: string; field: string; pattern: Pattern };
  card: [main: string, left: string, right: string]; // symbols that stand on the lobby's card
  symbols: Record<string, SymbolArt>; // in the order of the theme
  scene: Layer[]; // from the sky to the foreground
  controls?: Layer[]; // painted over frame and console
  extras?: Record<string, SymbolArt>; // pictures of this page that are no symbols
  frame: {
    band: string;
    border?: Border; // without one there is no ring
    inlay?: string; // what the border is made of, else the game's metal
    glow?: string; // light that the border gives
    stud: string;
    desk?: string; // the console's front
    file?: string; // the ring is a picture of its own, which lies over the reels
  };
  pictures?: Record<string, Picture>; // what else the page shows, by file name
  reels?: Box; // the windows all together, where they differ from the standard page
}

export interface Picture {
  layers: Layer[];
  box?: Box; // the part of the stage that it shows
}
