import type { BrowserContext } from 'playwright-core';

/**
 * Simulates the phone app around the pages of this browser, and records the pages' calls to the
 * app.
 */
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
