import sharp from 'sharp';

const SIZE = 480;

// Grey grained leather, which the page tints with any colour. The edges match, so it can be tiled.
const leather = `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}">
  <filter id="grain" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB">
    <feTurbulence type="fractalNoise" baseFrequency=".13 .13" numOctaves="2" seed="4" stitchTiles="stitch"/>
    <feColorMatrix values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  1.7 0 0 0 -.35"/>
    <feDiffuseLighting surfaceScale="1.5" diffuseConstant=".98" lighting-color="#fff">
      <feDistantLight azimuth="235" elevation="52"/>
    </feDiffuseLighting>
    <feComponentTransfer>
      <feFuncR type="linear" slope="1.5" intercept="-.66"/>
      <feFuncG type="linear" slope="1.5" intercept="-.66"/>
      <feFuncB type="linear" slope="1.5" intercept="-.66"/>
    </feComponentTransfer>
  </filter>
  <rect width="${SIZE}" height="${SIZE}" filter="url(#grain)"/>
</svg>`;

export const drawLeather = (file: string) =>
  sharp(Buffer.from(leather)).greyscale().webp({ quality: 50, effort: 6 }).toFile(file);
