import { createServer } from 'vite';
import { launch } from './launch.ts';

// The game server with pages built on demand and reloaded when their sources change.
const vite = await createServer({ server: { middlewareMode: true, hmr: { port: 0 } } });
await launch({ handler: vite.middlewares, stopped: () => vite.close() });
