import { record } from '../../logic/base/input.ts';
import { setText } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { rest } from '../player/rest.ts';

/** Number of players in each game, from the server's last reply. */
let players: Record<string, unknown> = {};

export function showOnline(): void {
  for (const card of document.querySelectorAll<HTMLElement>('#track .game')) {
    const tag = card.querySelector<HTMLElement>('.online');
    if (!tag) continue;
    const count = Number(players[card.dataset.id!]) || 0;
    tag.hidden = count <= 0;
    if (count > 0) setText(tag, `● ${count} online`);
  }
}

async function loadOnline(): Promise<void> {
  if (VeskProfile.mode !== 'remote' || document.hidden) return;
  try {
    const reply = await rest('GET /api/online');
    players = record(reply.games);
    showOnline();
  } catch {
    // Without a reply, the last numbers remain visible.
  }
}

export function startOnline(): void {
  setTimeout(loadOnline, 1200);
  setInterval(loadOnline, 30_000);
}
