/** One page of the portal, as the build makes it. */
export interface Page {
  /** Its file below the site's top folder, such as "games/sah/index.html". */
  file: string;
  title: string;
  /** What stands in the body; pictures are written from the top folder: "/assets/…". */
  body: string;
  /** Size of the stage that is scaled to the window; none for pages that flow. */
  stage?: [width: number, height: number];
  /** Its size in an upright window, where the page has a layout of its own for that. */
  upright?: [width: number, height: number];
  /** The stage's name for those who cannot see it; the title where it has none. */
  label?: string;
  /** What lies behind the stage, over the whole window. */
  behind?: string;
  /** Search engines leave it out. */
  unlisted?: boolean;
  /** Page-wide values set before any module runs. */
  switches?: Record<string, unknown>;
  /** Covered by the curtain until the page is ready. */
  curtain?: boolean;
  /** Publishes `VQWeb` before anything else runs. */
  routing?: boolean;
  /** What runs, in this order: modules by their path, rules by their published name. */
  scripts: string[];
}

/** A game's row: what its page has beyond what all games of its kind share. */
export interface GameRow {
  /** Its id in the catalogue, which is also its folder. */
  id: string;
  /** The page's title before " · Veskora"; the name of the catalogue where there is none. */
  title?: string;
  /** What the top bar says; the name of the catalogue where there is none. */
  heading?: string;
  /** The stage's name for those who cannot see it. */
  label?: string;
  /** Rules that its screen or the demo mode needs, by their published names. */
  logic?: string[];
  /** Page switches, such as `POKER_VARIANT`. */
  switches?: Record<string, unknown>;
  /** The game's own elements inside the frame of its kind. */
  markup?: string;
  /** Modules that the screen finds by name. */
  before?: string[];
  /** The screen's entry module; a game without one is announced as coming soon. */
  script?: string;
}

/** Draws what stands on the stage of all games of one kind. */
export type Frame = (row: GameRow) => string;
