import { el } from '../base/dom.ts';
import { tab } from '../base/storage.ts';
import { VeskProfile } from '../player/profile.ts';
import { callServer } from './api.ts';
import { AVATAR_IDS, colourOf, drawAvatar } from './avatars.ts';
import { button, closeDialog, showDialog, showForm } from './dialog.ts';
import { leave } from './leave.ts';
import { account, coverPage, redraw, runWithButton, showToast } from './state.ts';

/**
 * Returns the host site's page from which the player came, so that links in e-mails lead back
 * there.
 */
export const returnTarget = (): { back?: string } => {
  const back = tab.read('vq_site_page');
  return back ? { back } : {};
};

export const changeName = (): void =>
  showForm({
    title: 'Schimbă numele',
    fields: [
      {
        key: 'name',
        label: 'Numele nou (cel mult 16 caractere)',
        type: 'text',
        value: account().user.name,
      },
    ],
    ok: 'Salvează',
    async run(typed) {
      const name = typed.name.trim();
      if (Array.from(name).length < 2) throw new Error('Scrie un nume de cel puțin 2 litere.');
      await callServer('POST /api/me/name', { name });
      showToast('Numele a fost schimbat ✓');
    },
  });

export const changeEmail = (): void =>
  showForm({
    title: 'Schimbă emailul',
    fields: [
      { key: 'email', label: 'Adresa nouă de email', type: 'email' },
      ...(account().user.hasPassword
        ? [
            {
              key: 'password',
              label: 'Parola contului (pentru siguranță)',
              type: 'password' as const,
            },
          ]
        : []),
    ],
    ok: 'Salvează',
    async run({ email, password = '' }) {
      const { user } = await callServer('POST /api/account/email', {
        email: email.trim(),
        password,
        ...returnTarget(),
      });
      showToast(`Ți-am trimis un email de confirmare la ${user.email}`);
    },
  });

export const changePassword = (): void => {
  const has = account().user.hasPassword;
  showForm({
    title: has ? 'Schimbă parola' : 'Setează o parolă',
    fields: [
      ...(has ? [{ key: 'old', label: 'Parola actuală', type: 'password' as const }] : []),
      { key: 'fresh', label: 'Parola nouă (minim 6 caractere)', type: 'password' },
      { key: 'again', label: 'Repetă parola nouă', type: 'password' },
    ],
    ok: 'Salvează',
    async run({ old = '', fresh, again }) {
      if (fresh.length < 6) throw new Error('Parola nouă trebuie să aibă cel puțin 6 caractere.');
      if (fresh !== again) throw new Error('Parolele nu sunt la fel.');
      await VeskProfile.auth.changePassword(old, fresh);
      showToast('Parola a fost salvată ✓');
    },
  });
};

export const deleteAccount = (): void =>
  showForm({
    title: 'Ștergi contul?',
    fields: [{ key: 'confirm', label: 'Scrie STERGE ca să confirmi:', type: 'text' }],
    ok: 'Șterge definitiv',
    danger: true,
    async run({ confirm }) {
      await VeskProfile.auth.deleteAccount(confirm.trim());
      location.reload();
      // Never resolves: the form would otherwise reload the data of the deleted account before the
      // page reloads.
      await new Promise(() => {});
    },
  });

export function pickAvatar(): void {
  let chosen = account().settings.avatar;
  const draw = () => {
    const save = button('Salvează', 'gold', () =>
      runWithButton(save, async () => {
        const reply = await callServer('POST /api/account/settings', {
          avatar: chosen,
        });
        account().settings.avatar = reply.settings.avatar;
        closeDialog();
        redraw();
        showToast('Avatarul a fost schimbat ✓');
      }),
    );
    const choices = AVATAR_IDS.map((id, at) =>
      el(
        'button',
        {
          type: 'button',
          class: 'avatar',
          style: `--color:${colourOf(id)}`,
          'aria-label': `Avatar ${at + 1}`,
          'aria-pressed': String(id === chosen),
          onClick: () => {
            chosen = id;
            draw();
            document.querySelector<HTMLElement>('.avatars [aria-pressed="true"]')?.focus();
          },
        },
        drawAvatar(id),
      ),
    );
    showDialog(
      'Alege avatarul',
      el('div', { class: 'avatars' }, ...choices),
      el('div', { class: 'choices' }, button('Renunță', 'alt', closeDialog), save),
    );
  };
  draw();
}

function askToWait(): void {
  closeDialog();
  coverPage('Serverul nu a răspuns încă. Nu închide pagina.', () => location.reload());
}

export const askLogout = (): void =>
  showDialog(
    'Te deconectezi?',
    el('p', {}, 'Ieși din cont pe acest dispozitiv. Creditele rămân salvate în cont.'),
    el(
      'div',
      { class: 'choices' },
      button('Rămân', 'alt', closeDialog),
      button('Deconectare', 'danger', async () => {
        // If this window closed before the reply, the browser could drop the request.
        const late = setTimeout(askToWait, 2000);
        await VeskProfile.auth.logout();
        clearTimeout(late);
        tab.write('dvo_was_guest', '0');
        // If `leave` opens no other page, this one reloads, to show the sign-in for guests.
        if (!leave()) setTimeout(() => location.reload(), 300);
      }),
    ),
  );
