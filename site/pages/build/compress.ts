import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const TEXT = /\.(html|js|css|svg|json|webmanifest)$/;
const brotli = promisify(brotliCompress);
const zip = promisify(gzip);

/**
 * Number of files that are compressed at the same time, one for each worker thread of Node. Each
 * needs several megabytes of memory.
 */
const MAX_PARALLEL = 4;

/**
 * Writes compressed copies of all text files, so that the server needn't compress them for each
 * request.
 */
export async function compressTexts(folder: string): Promise<void> {
  const files = (await readdir(folder, { recursive: true })).filter(file => TEXT.test(file));
  async function compressNext(): Promise<void> {
    for (let file = files.pop(); file; file = files.pop()) {
      const path = join(folder, file);
      const text = await readFile(path);
      const quality = { [constants.BROTLI_PARAM_QUALITY]: 9 };
      await writeFile(`${path}.br`, await brotli(text, { params: quality }));
      await writeFile(`${path}.gz`, await zip(text));
    }
  }
  await Promise.all(Array.from({ length: MAX_PARALLEL }, compressNext));
}
