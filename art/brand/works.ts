import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { compress } from '../compress.ts';
import { save } from '../save.ts';
import type { Work } from '../work.ts';
import { emblem, logo } from './logo.ts';

const work = (to: string, make: Work['make']): Work => ({
  to: `public/${to}`,
  from: 'brand/works.ts',
  make,
});

function write(file: string, content: Buffer): void {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}

const icon = (to: string, size: number): Work =>
  work(to, file => write(file, emblem(size).toBuffer('image/png')));

/** Returns an .ico file: a short header that lists its pictures, and a single PNG. */
function favicon(size: number): Buffer {
  const picture = emblem(size).toBuffer('image/png');
  const table = Buffer.alloc(22);
  table.writeUInt16LE(1, 2); // type: icon
  table.writeUInt16LE(1, 4); // number of pictures
  table.writeUInt8(size, 6);
  table.writeUInt8(size, 7);
  table.writeUInt16LE(1, 10);
  table.writeUInt16LE(32, 12); // bits per pixel
  table.writeUInt32LE(picture.length, 14);
  table.writeUInt32LE(table.length, 18);
  return Buffer.concat([table, picture]);
}

export const brand: Work[] = [
  work('assets/menu/logo.webp', async file => {
    save(logo(), file, 40_000);
    await compress(file, 640);
  }),
  work('favicon.ico', file => write(file, favicon(48))),
  icon('apple-touch-icon.png', 180),
  icon('assets/icon-192.png', 192),
  icon('assets/icon-512.png', 512),
];
