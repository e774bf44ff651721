import { createServer } from 'vite';
import { launch } from './launch.ts';

// The game server with pages built on demand and reloaded when their sources change. The reload
// channel gets a port of its own, so that several of these can run beside each other; it stays the
// same when a changed rule or call starts this process again, so that open pages find it.
const hmr = { port: 20_000 + (process.ppid % 10_000) };
const vite = await createServer({ server: { middlewareMode: true, hmr } });
await launch({ handler: vite.middlewares, stopped: () => vite.close() });
