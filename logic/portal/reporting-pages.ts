/**
 * Returns whether this page reports to the portal's or the host site's page that has opened it in a
 * window: the account page, and the page on which players allow notifications.
 */
export const reportsToOpener = (path: string): boolean => /^\/(cont|notificari)\b/.test(path);
