import { inPhoneApp } from '../base/bridge.ts';
import { scope } from '../base/scope.ts';

/**
 * Opens a link for sharing in a new window, or in the current one if the browser blocks new
 * windows.
 */
export function openOutside(address: string): void {
  if (scope.VeskFx) {
    scope.VeskFx.openExternal(address);
    return;
  }
  if (inPhoneApp()) {
    location.href = address;
    return;
  }
  // With "noopener", `window.open` doesn't tell whether a window was opened, so `opener` is removed
  // afterwards.
  const opened = window.open('about:blank', '_blank');
  if (!opened) {
    location.href = address;
    return;
  }
  opened.opener = null;
  opened.location.href = address;
}

export const whatsApp = (message: string): string =>
  `https://wa.me/?text=${encodeURIComponent(message)}`;
