import sharp from 'sharp';

// Walnut texture of the top bar on table pages: noise stretched along the grain.

const wood = `<svg xmlns="http://www.w3.org/2000/svg" width="960" height="104">
  <filter id="wood" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB">
    <feTurbulence type="fractalNoise" baseFrequency=".0042 .11" numOctaves="5" seed="11" stitchTiles="stitch"/>
    <feColorMatrix values="1.5 0 0 0 -.25  1.5 0 0 0 -.25  1.5 0 0 0 -.25  0 0 0 0 1"/>
    <feComponentTransfer>
      <feFuncR type="table" tableValues=".13 .2 .28 .34 .4"/>
      <feFuncG type="table" tableValues=".07 .11 .155 .195 .235"/>
      <feFuncB type="table" tableValues=".05 .07 .095 .12 .14"/>
    </feComponentTransfer>
  </filter>
  <rect width="960" height="104" filter="url(#wood)"/>
</svg>`;

export const drawPlank = (file: string): Promise<unknown> =>
  sharp(Buffer.from(wood)).webp({ quality: 84, effort: 6 }).toFile(file);
