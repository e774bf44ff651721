import sharp from 'sharp';
import { blender } from '../solid/blender.ts';
import type { Work } from '../work.ts';

// Draws the back of the solitaire cards: a gold laurel on woven teal with a light frame.

const WIDE = 168;
const HIGH = 237;

function back(): string {
  const leaves = Array.from({ length: 12 }, (_, i) => {
    const turn = i * 30;
    return `<g transform="rotate(${turn})"><path d="M0-17C7-27 7-39 0-50C-7-39-7-27 0-17Z"/><circle cy="-56" r="2.4"/></g>`;
  }).join('');
  const field = 'x="9" y="9" width="150" height="219" rx="9"';
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${2 * WIDE}" height="${2 * HIGH}" viewBox="0 0 ${WIDE} ${HIGH}">
  <defs>
    <linearGradient id="paper" x2="1" y2="1"><stop stop-color="#fffdf6"/><stop offset="1" stop-color="#ecdfc4"/></linearGradient>
    <linearGradient id="ground" x2=".8" y2="1"><stop stop-color="#1f7d74"/><stop offset=".5" stop-color="#12574f"/><stop offset="1" stop-color="#0a3833"/></linearGradient>
    <linearGradient id="gold" x2="1" y2="1"><stop stop-color="#ffe9a8"/><stop offset=".5" stop-color="#d9a440"/><stop offset="1" stop-color="#9a6a20"/></linearGradient>
    <pattern id="weave" width="14" height="14" patternUnits="userSpaceOnUse" patternTransform="rotate(45 84 118)">
      <path d="M0 7H14M7 0V14" stroke="#e8c066" stroke-opacity=".42" stroke-width="1"/><circle cx="7" cy="7" r="1.5" fill="#e8c066" fill-opacity=".7"/>
    </pattern>
    <radialGradient id="shade" r=".75"><stop offset=".45" stop-opacity="0"/><stop offset="1" stop-opacity=".42"/></radialGradient>
  </defs>
  <rect width="${WIDE}" height="${HIGH}" rx="14" fill="url(#paper)"/>
  <rect ${field} fill="url(#ground)"/><rect ${field} fill="url(#weave)"/><rect ${field} fill="url(#shade)"/>
  <rect x="15" y="15" width="138" height="207" rx="6" fill="none" stroke="url(#gold)" stroke-width="1.8"/>
  <g transform="translate(84 118.5)">
    <circle r="62" fill="#0c423c" stroke="url(#gold)" stroke-width="2"/>
    <g fill="url(#gold)">${leaves}</g>
    <circle r="13" fill="url(#gold)"/><path d="M0-9 2.2-2.8 8.6-2.8 3.4 1 5.3 7.3 0 3.5-5.3 7.3-3.4 1-8.6-2.8-2.2-2.8Z" fill="#0c423c"/>
  </g>
</svg>`;
}

export const patience: Work[] = [
  {
    to: 'public/games/solitaire/img/masa.webp',
    from: 'solid/objects/desk.py',
    make: file => blender('bake.py', ['desk', '--samples', '48'], file),
  },
  {
    to: 'public/games/solitaire/img/spate.webp',
    from: 'boards/patience.ts',
    make: async file => void (await sharp(Buffer.from(back())).webp({ quality: 90 }).toFile(file)),
  },
];
