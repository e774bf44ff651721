import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseSync } from 'vite';

// Finds the texts in the sources as a page will hold them: values that are put in become
// placeholders, and markup falls apart into what stands between its tags and in its labels.

interface Tree {
  type: string;
  [field: string]: unknown;
}

const isTree = (value: unknown): value is Tree => typeof (value as Tree | null)?.type === 'string';

const children = (tree: Tree): Tree[] => Object.values(tree).flat().filter(isTree);

/** The text of a string, a template or a sum of both; `hole` names what else is put in. */
function written(tree: Tree, hole: (tree: Tree) => string): string | undefined {
  if (tree.type === 'Literal') return typeof tree.value === 'string' ? tree.value : undefined;
  if (tree.type === 'TemplateLiteral') {
    const quasis = tree.quasis as { value: { cooked: string } }[];
    const values = tree.expressions as Tree[];
    const value = (i: number) => written(values[i], hole) ?? hole(values[i]);
    return quasis
      .map((quasi, i) => quasi.value.cooked + (i < values.length ? value(i) : ''))
      .join('');
  }
  if (tree.type === 'BinaryExpression' && tree.operator === '+') {
    const [left, right] = [tree.left as Tree, tree.right as Tree];
    const sum = [left, right].map(side => written(side, () => '') !== undefined);
    if (!sum.includes(true)) return undefined;
    return [left, right].map(side => written(side, hole) ?? hole(side)).join('');
  }
  return undefined;
}

function read(tree: Tree, found: (text: string) => void): void {
  if (/^(Import|TS(Type|Interface|Literal|Union))/.test(tree.type)) return;
  let holes = 0;
  const text = written(tree, inner => {
    read(inner, found);
    return `{${holes++}}`;
  });
  if (text !== undefined) found(text);
  else for (const child of children(tree)) read(child, found);
}

const LABELS = /\b(?:aria-label|title|placeholder|alt)="([^"]+)"/g;

/** What the page's translation looks up of a piece of markup. */
function pieces(markup: string): string[] {
  if (!/<[a-z!/]/i.test(markup)) return [markup];
  const labels = [...markup.matchAll(LABELS)].map(match => match[1]);
  const texts = markup
    .replace(/<svg[\s\S]*?<\/svg>/g, ' ')
    .split(/<(?!\/?(?:b|i|br|strong|em|small)\b)[^>]*>/i);
  return [...labels, ...texts];
}

const sources = (folder: string): string[] =>
  readdirSync(folder, { recursive: true })
    .map(file => join(folder, String(file)))
    .filter(file => file.endsWith('.ts') && !/\.(test|d)\.ts$/.test(file))
    .sort();

/** Every text in these folders, with the file that holds it. */
export function sentencesIn(...folders: string[]): Map<string, string> {
  const sentences = new Map<string, string>();
  for (const file of folders.flatMap(sources)) {
    const { program } = parseSync(file, readFileSync(file, 'utf8'));
    read(program as unknown as Tree, text => {
      for (const piece of pieces(text)) {
        const line = piece.replace(/\s+/g, ' ').trim();
        if (/[A-Za-z\u00c0-\u017e]/.test(line) && !sentences.has(line)) sentences.set(line, file);
      }
    });
  }
  return sentences;
}
