import { need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';

let loading: Promise<unknown> | undefined;

/** Brings the social layer, which most pages need only when somebody asks for it. */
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
    () => {}, // offline; the next press tries again
  );
}
