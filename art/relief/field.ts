// Fields: one number for every point of a w × h area, row by row.

/** Exact distance from every covered point to the edge, in time linear in the points. */
export function distance(alpha: Float32Array, w: number, h: number): Float32Array {
  const FAR = 1e6;
  // The nearest row of each column that is not fully covered, looking up, then down.
  const row = new Float64Array(w * h).fill(-FAR);
  for (let i = 0; i < row.length; i++)
    row[i] = alpha[i] < 1 ? (i / w) | 0 : i < w ? -FAR : row[i - w];
  for (let i = row.length - w - 1; i >= 0; i--) {
    const y = (i / w) | 0;
    if (Math.abs(row[i + w] - y) < Math.abs(row[i] - y)) row[i] = row[i + w];
  }
  // Along each row every column stands for a parabola; the lowest one at x gives the distance.
  const out = new Float32Array(w * h);
  const foot = new Int32Array(w);
  const from = new Float64Array(w + 1); // where each parabola begins to be the lowest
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
        out[i + x] = FAR; // covered everywhere
      // The edge runs through the point found, as deep as that point is covered.
      else
        out[i + x] = Math.max(0, Math.sqrt((x - f) ** 2 + sq[f]) + alpha[row[i + f] * w + f] - 0.5);
    }
  }
  return out;
}

/** Three running means come close to a Gauss curve. */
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
