import { need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';

let loading: Promise<unknown> | undefined;

/** Loads friends, messages and chat on demand, because most visits don't need them. */
export function loadSocial(): Promise<unknown> {
  if (scope.SocialUI) return Promise.resolve();
  loading ??= import('../social.ts').catch(error => {
    loading = undefined;
    throw error;
  });
  return loading;
}

export function openSocial(): void {
  loadSocial().then(
    () => scope.SocialUI?.hub(need('stage')),
    () => {}, // offline; the next click tries again
  );
}
