// Why a sign-in with Google, Facebook or Apple failed.

export const CANCELLED = 'Autentificarea a fost anulată.';
export const EXPIRED = 'Autentificarea a expirat. Încearcă din nou.';
export const FAILED = 'Autentificare eșuată.';

/** Returns the error from a page's address. Links can contain any text, which isn't shown. */
export const readError = (text: string | null): string =>
  [CANCELLED, EXPIRED].find(known => known === text) ?? FAILED;
