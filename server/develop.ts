import { createServer as createHttp } from 'node:http';
import { resolve, sep } from 'node:path';
import { createServer } from 'vite';
import { launch } from './launch.ts';

// Starts the server with pages that Vite builds on demand and reloads when their sources change.
// The reload channel has its own port, so that several portals can run side by side. The port
// depends only on the parent process, so open pages find it again after a restart.
const port = 20_000 + (process.ppid % 10_000);
const channel = createHttp();
const rules = resolve('logic') + sep;

const vite = await createServer({
  server: { middlewareMode: true, ws: { server: channel, clientPort: port } },
  plugins: [
    {
      name: 'rules',
      // A change in `logic/` restarts the server, and open pages reload once it is back. With
      // `pre`, this plugin runs first and keeps Vite from reloading the pages earlier.
      enforce: 'pre',
      hotUpdate: ({ file }) => (resolve(file).startsWith(rules) ? [] : undefined),
    },
  ],
});
await launch({
  handler: vite.middlewares,
  stopped() {
    channel.close();
    return vite.close();
  },
});
channel.listen(port, process.env.HOST || '127.0.0.1');
