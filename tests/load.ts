import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { audit, simulateCrowd } from './kit/crowd.ts';

// Load test: many players play at once on a new server. Usage: npx tsx tests/load.ts [players]
// [seconds]

const [players = 200, seconds = 60] = process.argv.slice(2).map(Number);
const data = mkdtempSync(join(tmpdir(), 'veskora-'));
const server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
  env: { ...process.env, PORT: '0', DATA: data },
  stdio: ['ignore', 'pipe', 'inherit'],
});
const [greeting] = await once(server.stdout, 'data');
const [url] = /http\S+/.exec(String(greeting))!;

const played = await simulateCrowd(url, { players, seconds, think: 600 });
server.kill();
await once(server, 'exit');
const books = audit(data);
rmSync(data, { recursive: true });

console.log({ players, seconds, ...played, ...books });
const sound = books.credit === books.ledger && !books.wrong && !books.welcomedTwice;
process.exit(sound && !played.stale ? 0 : 1);
