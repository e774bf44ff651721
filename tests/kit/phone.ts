import type { BrowserContext } from 'playwright-core';

/** Lets the pages of this browser find a phone app around them that notes each call. */
export const fakePhone = (context: BrowserContext, platform: 'android' | 'ios' = 'android') =>
  context.addInitScript(name => {
    const calls: unknown[][] = [];
    const plugin = (kind: string) =>
      new Proxy(
        {},
        {
          get:
            (_, call) =>
            (...args: unknown[]) => {
              calls.push([kind, call, ...args]);
              return call === 'on' ? { remove() {} } : Promise.resolve('granted');
            },
        },
      );
    const kinds = ['statusBar', 'app', 'haptics', 'notices', 'push', 'ads'];
    Object.assign(window, {
      phoneCalls: calls,
      PhoneBridge: {
        native: () => true,
        platform: () => name,
        plugins: Object.fromEntries(kinds.map(kind => [kind, plugin(kind)])),
      },
    });
  }, platform);
