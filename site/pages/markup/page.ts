/** One page of the portal, as the build makes it. */
export interface Page {
  /** Its file below the site's top folder, such as "games/sah/index.html". */
  file: string;
  title: string;
  /** What search engines tell of it. */
  description?: string;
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
  /** The browser may offer to install the portal from here. */
  installable?: boolean;
  /** Search engines leave it out. */
  unlisted?: boolean;
  /** Page-wide values set before any module runs. */
  switches?: Record<string, unknown>;
  /** Covered by the curtain until the page is ready. */
  curtain?: boolean;
  /** Publishes `VQWeb` before anything else runs. */
  routing?: boolean;
  /** Folders whose texts.json it needs beside the common dictionary. */
  texts?: string[];
  /** What runs, in this order: modules by their path, rules by their published name. */
  scripts: string[];
}

/** What a game tells about its page, beyond what its kind adds. */
export interface GameRow {
  /** What the top bar says. */
  heading: string;
  /** The page's title before " · Veskora"; the name of the catalogue where there is none. */
  title?: string;
  /** The stage's name for those who cannot see it; the name of the catalogue where there is none. */
  label?: string;
  /** Rules that its screen or the demo mode needs, by their published names. */
  logic?: string[];
  /** Page switches, such as `POKER_VARIANT`. */
  switches?: Record<string, unknown>;
  /** The game's own elements inside the frame of its kind. */
  markup?: string;
  /** Modules that the screen finds by name, and style sheets that none imports. */
  before?: string[];
  /** The screen's entry module, where it is not the main.ts of its own folder. */
  script?: string;
  /** Folders whose texts.json it shows, besides those of its own folder and its screen's. */
  texts?: string[];
  /** A page that is all its own, without top bar and account window. */
  bare?: boolean;
  /** Its address tells where to go before anything else runs. */
  routing?: boolean;
}

/** What each `site/games/<id>/page.ts` exports as `page`; the functions of this folder make it. */
export interface GamePage extends GameRow {
  /** All that stands on the stage. */
  body: string;
  /** What flows and scrolls below it: a page without curtain, top bar and translation. */
  flowing?: string;
  description?: string;
}

/** Chat, player cards and friends. */
export const SOCIAL = 'site/shell/social.ts';
