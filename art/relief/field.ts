// A field is an array with one number for each pixel of an area, row by row.

/**
 * Returns the exact distance from each covered pixel to the edge of the shape. The time is linear
 * in the number of pixels.
 */
export function distance(alpha: Float32Array, w: number, h: number): Float32Array {
  const FAR = 1e6;
  // For each pixel, the row of the nearest pixel in the same column that isn't fully covered. The
  // first loop searches upwards, the second one downwards.
  const row = new Float64Array(w * h).fill(-FAR);
  for (let i = 0; i < row.length; i++)
    row[i] = alpha[i] < 1 ? (i / w) | 0 : i < w ? -FAR : row[i - w];
  for (let i = row.length - w - 1; i >= 0; i--) {
    const y = (i / w) | 0;
    if (Math.abs(row[i + w] - y) < Math.abs(row[i] - y)) row[i] = row[i + w];
  }
  // Within a row, each column contributes a parabola of squared distances. The lowest parabola at x
  // gives the distance.
  const out = new Float32Array(w * h);
  const foot = new Int32Array(w);
  const from = new Float64Array(w + 1); // x from which each parabola is the lowest
  const sq = new Float64Array(w);
  for (let y = 0, i = 0; y < h; y++, i += w) {
    for (let x = 0; x < w; x++) sq[x] = (row[i + x] - y) ** 2;
    let k = 0;
    foot[0] = 0;
    from[0] = -Infinity;
    for (let x = 1; x < w; x++) {
      let start = 0;
      for (;;) {
        const f = foot[k];
        start = (sq[x] - sq[f] + x * x - f * f) / (2 * (x - f));
        if (start > from[k]) break;
        k--;
      }
      foot[++k] = x;
      from[k] = start;
    }
    for (let x = w - 1; x >= 0; x--) {
      while (from[k] > x) k--;
      const f = foot[k];
      if (sq[f] >= FAR)
        out[i + x] = FAR; // no edge anywhere
      // The edge runs through the nearest pixel that isn't fully covered. The coverage of that
      // pixel shows where exactly.
      else
        out[i + x] = Math.max(0, Math.sqrt((x - f) ** 2 + sq[f]) + alpha[row[i + f] * w + f] - 0.5);
    }
  }
  return out;
}

/** Blurs a field with three moving averages, which approximate a Gaussian blur. */
export function blur(field: Float32Array, w: number, h: number, sigma: number): Float32Array {
  const half = Math.max(1, Math.round((Math.sqrt(4 * sigma * sigma + 1) - 1) / 2));
  const line = new Float32Array(Math.max(w, h) + 2 * half);
  const out = field.slice();
  const run = (start: number, step: number, count: number) => {
    for (let round = 0; round < 3; round++) {
      for (let q = 0; q < count; q++) line[q + half] = out[start + q * step];
      line.fill(line[half], 0, half);
      line.fill(line[count + half - 1], count + half, count + 2 * half);
      let sum = 0;
      for (let q = 0; q < 2 * half; q++) sum += line[q];
      for (let q = 0; q < count; q++) {
        sum += line[q + 2 * half];
        out[start + q * step] = sum / (2 * half + 1);
        sum -= line[q];
      }
    }
  };
  for (let y = 0; y < h; y++) run(y * w, 1, w);
  for (let x = 0; x < w; x++) run(x, w, h);
  return out;
}
