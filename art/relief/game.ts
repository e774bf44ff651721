import type { Border, Box } from './frame.ts';
import type { Pattern, PlateForm } from './plate.ts';
import type { Layer } from './scene.ts';
import type { SymbolArt } from './symbol.ts';

// Describes the look of one slot machine as data. The drawing code itself is the same for all
// games.

export interface Game {
  name: string;
  colours: [night: string, shade: string, body: string, light: string, accent: string];
  metal: string; // edges of letters, ribbons and the reel frame
  letters?: string; // colour inside the letters; default: the body colour
  neon?: string; // colour of a glowing outline that replaces the dark outline and the shadow
  ribbon: string;
  plate: { form: PlateForm; rim: string; field: string; pattern: Pattern };
  card: [main: string, left: string, right: string]; // symbols on the lobby card
  symbols: Record<string, SymbolArt>; // in the order of the game's theme
  scene: Layer[]; // from the sky to the foreground
  controls?: Layer[]; // drawn over frame and console
  extras?: Record<string, SymbolArt>; // other small pictures that are drawn like symbols
  frame: {
    band: string;
    border?: Border; // decoration of the band; without it there is no frame
    inlay?: string; // material of the border; default: the game's metal
    glow?: string; // colour of the light that the border emits
    stud: string;
    desk?: string; // material of the console below the reels
    file?: string; // name of a separate picture for the frame, shown over the reels
  };
  pictures?: Record<string, Picture>; // other pictures of the page, by file name
  reels?: Box; // area of all reels, if it differs from the standard page
}

export interface Picture {
  layers: Layer[];
  box?: Box; // the part of the scene that the picture shows
}
