/** Describes one page of the portal for the build. */
export interface Page {
  /** Path of the page's file below the site's root folder, such as "games/sah/index.html". */
  file: string;
  title: string;
  /** Description for search engines. */
  description?: string;
  /** Markup of the body; addresses of pictures start at the root folder: "/assets/…". */
  body: string;
  /** Size of the stage, which is scaled to the window; omitted for pages that scroll. */
  stage?: [width: number, height: number];
  /** Size of the stage in a portrait window, if the page has a separate layout for it. */
  upright?: [width: number, height: number];
  /** Name of the stage for screen readers; the default is the title. */
  label?: string;
  /** Markup behind the stage that fills the whole window. */
  behind?: string;
  /** Allows the browser to offer the installation of the portal as an app. */
  installable?: boolean;
  /** Excludes the page from search engines. */
  unlisted?: boolean;
  /** Global variables that are set before any module runs. */
  switches?: Record<string, unknown>;
  /** Covers the page with the curtain, an overlay, until everything is ready. */
  curtain?: boolean;
  /**
   * Publishes `VQWeb`, which finds the way back to the host site or lobby, before anything else
   * runs.
   */
  routing?: boolean;
  /** Folders whose translations (texts.json) the page needs besides the common dictionary. */
  texts?: string[];
  /** What the page runs, in this order: modules by path, rules by published name. */
  scripts: string[];
}

/** Describes a game's page, without the parts that all games of its kind share. */
export interface GameRow {
  /** The game's name as it appears in the top bar and other headings of the page. */
  heading: string;
  /** Page title before " · Veskora"; the default is the game's name in the catalogue. */
  title?: string;
  /** Name of the stage for screen readers; the default is the game's name in the catalogue. */
  label?: string;
  /** The rules that the game's screen or demo mode needs, each by its published name. */
  logic?: string[];
  /** Global variables for the page's modules, such as `POKER_VARIANT`. */
  switches?: Record<string, unknown>;
  /** The game's own elements, which are inserted into the shared markup. */
  markup?: string;
  /**
   * Modules and style sheets that the page loads before its screen, because the screen doesn't
   * import them.
   */
  before?: string[];
  /** Entry module of the game's screen; the default is main.ts in the game's folder. */
  script?: string;
  /** Folders with further translations (texts.json), besides those of the game and its screen. */
  texts?: string[];
  /** True for a page without the shared top bar and account window. */
  bare?: boolean;
  /**
   * Publishes `VQWeb`, which finds the way back to the host site or lobby, before anything else
   * runs.
   */
  routing?: boolean;
}

/** The page that each game's page.ts exports as `page`; the functions in this folder create it. */
export interface GamePage extends GameRow {
  /** Markup of everything on the stage. */
  body: string;
  /**
   * Markup that scrolls like a normal web page, behind the stage. Such pages have no curtain, top
   * bar or translation.
   */
  flowing?: string;
  description?: string;
}

/** Modules that handle double clicks and several fingers; pages with controls load them first. */
export const PRESSES = ['site/shell/frame/steady-press.ts', 'site/base/second-finger.ts'];

/** Module with the chat, player cards and friends. */
export const SOCIAL = 'site/shell/social.ts';
