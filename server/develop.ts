import { createServer as createHttp } from 'node:http';
import { resolve, sep } from 'node:path';
import { createServer } from 'vite';
import { launch } from './launch.ts';

// The game server with pages built on demand and reloaded when their sources change. The reload
// channel gets a port of its own, so that several of these can run beside each other; it stays the
// same when a changed rule or call starts this process again, so that open pages find it.
const port = 20_000 + (process.ppid % 10_000);
const channel = createHttp();
const rules = resolve('logic') + sep;

const vite = await createServer({
  server: { middlewareMode: true, ws: { server: channel, clientPort: port } },
  plugins: [
    {
      name: 'rules',
      // Rules run here as well. Pages reload when the channel answers again, after the restart: no
      // other plugin may reload them before.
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
channel.listen(port);
