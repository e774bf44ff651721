import { expect, test } from 'vitest';
import { importsOf } from './styles.ts';

test.each<[string, string[]]>([
  ["import './a.css'; // a comment", ['./a.css']],
  ["import './a.css'; import './b.css'", ['./a.css', './b.css']],
  ["import {\n  a, // it's a comment\n  type B,\n} from './a.ts';", ['./a.ts']],
  ["export { a } from './a.ts'; export * from './b.ts';", ['./a.ts', './b.ts']],
  ["import type { A } from './a.ts'; export type { B } from './b.ts';", []],
  ["const later = () => import('./a.ts');", []],
  ["// import './a.css';\nconst text = `\nimport './b.css';\n`;", []],
])('finds the modules that are loaded at the start: %s', (source, paths) => {
  expect(importsOf(source)).toEqual(paths);
});
