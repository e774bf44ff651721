import { markOf } from '../../base/mark.ts';
import { device } from '../../base/storage.ts';

// Signing out also ends links for a new password that were opened in this browser, because the
// browser's history still contains them.

const LINKS = 'vq_password_links';
const code = new URLSearchParams(location.search).get('cod') ?? '';
if (/^[\w-]{32}$/.test(code) && document.querySelector('[type=password]')) {
  const known = (device.readJson(LINKS) as string[] | undefined) ?? [];
  device.writeJson(LINKS, [...new Set([...known, markOf(code)])]);
}
