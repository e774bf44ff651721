import { inPhoneApp } from '../base/bridge.ts';
import { scope } from '../base/scope.ts';

/** Opens a share address beside the page; where no window may open, in its place. */
export function openOutside(address: string): void {
  if (scope.VeskFx) {
    scope.VeskFx.openExternal(address);
    return;
  }
  if (inPhoneApp()) {
    location.href = address;
    return;
  }
  // With "noopener" the browser hides whether a window opened, so the opener is cut afterwards.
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
