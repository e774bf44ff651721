import { isUtf8 } from 'node:buffer';
import { readFileSync } from 'node:fs';
import { type ParseError, parse, printParseErrorCode, visit } from 'jsonc-parser';
import { fieldOf } from '../logic/base/input.ts';
import { isAmbiguous } from '../logic/portal/settings/readers.ts';

// Reads files that operators write by hand. Error messages say what is probably wrong, and what to
// write instead.

/** Messages about the position that follows them, by the parser's error code. */
const MESSAGES = {
  ColonExpected: 'A ":" is missing before',
  CommaExpected: 'A "," is missing before',
  CloseBraceExpected: 'A "}" is missing before',
  CloseBracketExpected: 'A "]" is missing before',
  ValueExpected: 'A value is missing before',
  UnexpectedEndOfString: 'The closing quote is missing after',
  EndOfFileExpected: 'Everything must be inside one { } or [ ], which ends before',
};
/**
 * Matches at the position of a syntax error if it is inside a wrongly written number: 10 000,
 * 1,000, 05, 5%, .5
 */
const WRONG_NUMBER = /(?<=\d )\d{3}(?!\d)|(?<=\d,)\d|(?<=\d)(?!\d*:)[\w\s'%.]|[+.]\d|\d+\./y;
const NUMBER_HINT =
  'Write numbers like 10000 or 0.5, without a separator for thousands and without 0 at the start.';
const WORD_HINT =
  'Names and texts need straight double quotes, like "this"; true and false need lower-case letters.';
const TEXT_HINT =
  'A text must end with a quote. Inside it, write a quote as \\", a line break as \\n, a tab as \\t and a backslash as \\\\.';
/** Errors inside a text. An unescaped quote isn't one of them, because it ends the text. */
const IN_TEXT = [
  'UnexpectedEndOfString',
  'InvalidCharacter',
  'InvalidEscapeCharacter',
  'InvalidUnicode',
];

/**
 * Parses the file, which may contain comments and trailing commas. Returns null if the file doesn't
 * exist.
 */
export function readConfigFile(file: string): unknown {
  let bytes: Buffer;
  try {
    bytes = readFileSync(file);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return null;
    throw new Error(`The file cannot be read: ${(error as Error).message}.`);
  }
  if (!isUtf8(bytes)) throw new Error('Save the file with the character encoding UTF-8.');
  const text = new TextDecoder().decode(bytes); // without the byte order mark
  if (!text.trim()) throw new Error("The file is empty. If you don't need it, delete it.");
  const faults: ParseError[] = [];
  const content = parse(text, faults, { allowTrailingComma: true });
  if (faults.length === 0) {
    if (content === null) throw new Error('The file must contain { } or [ ].');
    checkText(text);
    return content;
  }
  throw new Error(explainSyntaxError(text, faults[0]));
}

/** Returns where the error is, and what the operator probably has to write instead. */
function explainSyntaxError(text: string, { offset, error }: ParseError): string {
  const lines = text.slice(0, offset).split('\n');
  const position = `line ${lines.length}, column ${lines.at(-1)!.length + 1}`;
  const code = printParseErrorCode(error);
  WRONG_NUMBER.lastIndex = offset;
  if (WRONG_NUMBER.test(text)) return `The number in ${position} can't be read. ${NUMBER_HINT}`;
  const afterQuote = text[offset - 1] === '"';
  if (code === 'CommaExpected') {
    // A list or record that isn't closed; the parser expects another entry.
    if (text[offset] === ']') return `A "}" is missing before ${position}.`;
    if (text[offset] === '}') return `A "]" is missing before ${position}.`;
    if (afterQuote && text[offset] === ':')
      return `A "]" is missing before the name in ${position}.`;
  }
  // After an unescaped quote inside a text, and at the colon of 20:00 without quotes, the parser
  // expects a comma, although none is missing.
  const isMisleading =
    code === 'CommaExpected' && (afterQuote || /^\d*:/.test(text.slice(offset, offset + 9)));
  const message = isMisleading ? undefined : fieldOf(MESSAGES, code);
  const inText = IN_TEXT.includes(code) || (afterQuote && !message);
  const hint = inText ? TEXT_HINT : message ? '' : WORD_HINT;
  return `${message ?? 'Unexpected text in'} ${position}. ${hint}`.trim();
}

/**
 * Throws if the file contains something that `parse` would silently drop or misunderstand:
 * duplicate keys, `__proto__`, and numbers like 2.500.
 */
function checkText(text: string): void {
  const names = new Set<string>();
  const faults: string[] = [];
  visit(text, {
    onObjectProperty(name, _offset, _length, line, _column, pathOfRecord) {
      const path = JSON.stringify([...pathOfRecord(), name]);
      if (names.has(path))
        faults.push(`Duplicate key "${name}" in line ${line + 1}. Keep only one of them.`);
      if (name === '__proto__')
        faults.push(`The key "${name}" in line ${line + 1} is not allowed.`);
      names.add(path);
    },
    onLiteralValue(value, offset, length, line) {
      const written = text.slice(offset, offset + length);
      if (!isAmbiguous(written)) return;
      const thousands = written.replace('.', '');
      faults.push(
        `${written} in line ${line + 1} means ${value}, because the dot separates decimals. Write ${thousands}, or ${value} if you mean that.`,
      );
    },
  });
  if (faults.length > 0) throw new Error(faults.join('\n'));
}
