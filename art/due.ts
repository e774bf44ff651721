import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';
import type { Work } from './work.ts';

// A generated file is due when it is missing, or when its source or any file that the source
// imports has changed since the file was generated.

const NOTES = join(import.meta.dirname, 'made.json');
const notes: Record<string, string> = existsSync(NOTES)
  ? JSON.parse(readFileSync(NOTES, 'utf8'))
  : {};

export const isDue = (work: Work): boolean =>
  notes[work.to] !== state(work.from) || !existsSync(join(import.meta.dirname, '..', work.to));

export function note(work: Work): void {
  notes[work.to] = state(work.from);
  const sorted = Object.fromEntries(Object.entries(notes).sort(([a], [b]) => (a < b ? -1 : 1)));
  writeFileSync(NOTES, `${JSON.stringify(sorted, null, 2)}\n`);
}

const states = new Map<string, string>();

/** Returns a short hash of the source files and everything they import. */
function state(sources: Work['from']): string {
  const key = String(sources);
  const known = states.get(key);
  if (known) return known;
  const hash = createHash('sha1');
  const files = new Set<string>();
  for (const source of [sources].flat()) closure(source, files);
  for (const file of [...files].sort()) hash.update(readFileSync(at(file)));
  const made = hash.digest('hex').slice(0, 12);
  states.set(key, made);
  return made;
}

const at = (file: string) => join(import.meta.dirname, file);

function closure(file: string, seen: Set<string>): void {
  if (seen.has(file)) return;
  seen.add(file);
  const text = readFileSync(at(file), 'utf8');
  const next = file.endsWith('.py') ? pythonImports(text) : scriptImports(text, dirname(file));
  for (const other of next) closure(other, seen);
}

const scriptImports = (text: string, folder: string): string[] =>
  [...text.matchAll(/from '(\.[^']+)'/g)].map(([, path]) => normalize(join(folder, path)));

/**
 * Returns the project's own modules that a Blender script imports. They are in solid/,
 * solid/objects/ and solid/scenes/.
 */
function pythonImports(text: string): string[] {
  const lines = text.match(/^\s*(?:from|import) .+$/gm) ?? [];
  const names = lines.flatMap(line => line.match(/[\w.]+/g) ?? []);
  return names.flatMap(name =>
    ['', 'objects/', 'scenes/']
      .map(folder => `solid/${folder}${name.replaceAll('.', '/')}.py`)
      .filter(file => existsSync(at(file))),
  );
}
