import { device } from '../../base/storage.ts';

// Signing out also ends a link for a new password that was opened in this browser, because the
// browser's history still contains it.

const code = new URLSearchParams(location.search).get('cod');
if (location.pathname === '/parola' && code) device.write('vq_password_link', code);
