import { scope } from './scope.ts';

// The phone app wraps these pages and gives them the global object `PhoneBridge`, which only this
// file accesses. Browsers have no such object; the functions below then return `false`, 'web' or
// `undefined`.

export interface Listener {
  remove(): void;
}

export interface PhonePlugins {
  statusBar: { hide(): Promise<void> };
  app: {
    on(event: 'back', run: () => void): Listener;
    /** Called when a link to the app is opened while the app is running. */
    on(event: 'link', run: (event: { url: string }) => void): Listener;
    /** Returns the link that started the app, if there was one. */
    launchLink(): Promise<{ url: string } | undefined>;
    exit(): void;
  };
  haptics: {
    impact(style: 'light' | 'medium' | 'heavy'): Promise<void>;
    notice(kind: 'success' | 'warning'): Promise<void>;
  };
  notices: {
    channel(channel: NoticeChannel): Promise<void>;
    allowed(): Promise<Permission>;
    ask(): Promise<Permission>;
    schedule(notices: PhoneNotice[]): Promise<void>;
    cancel(ids: number[]): Promise<void>;
    on(event: 'tap', run: (event: { id: number; data: unknown }) => void): Listener;
  };
  push: {
    allowed(): Promise<Permission>;
    ask(): Promise<Permission>;
    register(): Promise<void>;
    on(event: 'token', run: (event: { token: string }) => void): Listener;
    on(event: 'tap', run: (event: { data: unknown }) => void): Listener;
  };
  ads: {
    start(options: { test: boolean }): Promise<void>;
    prepare(options: { unit: string; test: boolean }): Promise<void>;
    show(): Promise<void>;
    on(event: 'closed' | 'failed', run: () => void): Listener;
  };
}

type Permission = 'granted' | 'denied' | 'prompt';

interface NoticeChannel {
  id: string;
  name: string;
  description: string;
  importance: number;
  visibility: number;
  vibration: boolean;
}

export interface PhoneNotice {
  id: number;
  channel: string;
  title: string;
  body: string;
  /** When to show the notification; if omitted, at once. */
  at?: Date;
  /** Shows the notification even while the phone is in standby. */
  whileIdle?: boolean;
  icon?: string;
  color?: string;
  data?: unknown;
}

export interface PhoneBridge {
  native(): boolean;
  platform(): 'android' | 'ios' | 'web';
  plugins: Partial<PhonePlugins>;
}

declare module './scope.ts' {
  interface PageScope {
    PhoneBridge?: PhoneBridge;
  }
}

/** Returns whether the page runs inside the phone app; false if the bridge fails. */
export function inPhoneApp(): boolean {
  try {
    return scope.PhoneBridge?.native() === true;
  } catch {
    return false;
  }
}

export function phonePlatform(): 'android' | 'ios' | 'web' {
  try {
    return scope.PhoneBridge?.platform() ?? 'web';
  } catch {
    return 'web';
  }
}

export const phonePlugin = <K extends keyof PhonePlugins>(name: K): PhonePlugins[K] | undefined =>
  scope.PhoneBridge?.plugins[name];
