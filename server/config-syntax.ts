import { isUtf8 } from 'node:buffer';
import { readFileSync } from 'node:fs';
import { getLocation, type ParseError, parse, printParseErrorCode, visit } from 'jsonc-parser';
import { fieldOf } from '../logic/base/input.ts';
import { isAmbiguous } from '../logic/portal/settings/readers.ts';

// Reads files that operators write by hand. Error messages say what is probably wrong, and what to
// write instead.

/** Messages about the position that follows them, by the parser's error code. */
const MESSAGES = {
  ColonExpected: 'A ":" is missing before',
  CommaExpected: 'A "," is missing before',
  CloseBraceExpected: 'A "}" is missing, at the latest before',
  CloseBracketExpected: 'A "]" is missing, at the latest before',
  ValueExpected: 'A value is missing before',
  UnexpectedEndOfString: 'The closing quote is missing after',
  UnexpectedEndOfComment: 'A "*/" is missing after',
  EndOfFileExpected: 'Everything must be inside one { } or [ ], which ends before',
};
/**
 * Matches at the position of a syntax error if it is inside a wrongly written number: 10 000,
 * 1,000, 05, 5%, .5
 */
const WRONG_NUMBER = /(?<=\d )\d{3}(?!\d)|(?<=\d,)\d|(?<=\d)[\w\s'%.]|[+.]\d|\d+\./y;
/** Matches at the position of a syntax error if it is inside a time without quotes, like 20:00. */
const TIME = /(?<=\d)\d*:/y;
const NUMBER_HINT =
  'Write numbers like 10000 or 0.5, without a separator for thousands and without 0 at the start.';
const WORD_HINT =
  'Names and texts need straight double quotes, like "this"; true and false need lower-case letters; lists need [ ]; comments begin with //.';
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
  const content = parse(text, faults, { allowTrailingComma: true }) ?? null;
  if (content === null) throw new Error('The file must contain { } or [ ].');
  if (faults.length > 0) throw new Error(explainSyntaxError(text, faults[0]));
  checkText(text);
  return content;
}

/** Returns where the error is, and what the operator probably has to write instead. */
function explainSyntaxError(text: string, { offset, error }: ParseError): string {
  const lines = text.slice(0, offset).split('\n');
  const position = `line ${lines.length}, column ${lines.at(-1)!.length + 1}`;
  const code = printParseErrorCode(error);
  const isAt = (pattern: RegExp): boolean => {
    pattern.lastIndex = offset;
    return pattern.test(text);
  };
  if (isAt(TIME)) return `The time in ${position} needs quotes, like "20:00".`;
  if (isAt(WRONG_NUMBER)) return `The number in ${position} can't be read. ${NUMBER_HINT}`;
  // The parser also expects a comma after an unescaped quote inside a text, and at a closing
  // bracket of the wrong kind.
  const afterQuote = text[offset - 1] === '"';
  const isMisleading = code === 'CommaExpected' && (afterQuote || /[\]}]/.test(text[offset]));
  const message =
    missingBracket(text, offset, code) ?? (isMisleading ? undefined : fieldOf(MESSAGES, code));
  const inText = IN_TEXT.includes(code) || (afterQuote && !message);
  const hint = inText ? TEXT_HINT : message ? '' : WORD_HINT;
  return `${message ?? 'Unexpected text in'} ${position}. ${hint}`.trim();
}

/**
 * Returns a message if the parser expects another entry of a list or record at this position, but
 * probably a bracket is missing.
 */
function missingBracket(text: string, offset: number, code: string): string | undefined {
  if (code !== 'CommaExpected' && code !== 'PropertyNameExpected') return undefined;
  const { path } = getLocation(text, offset); // names and, for lists, indexes
  const inList = typeof path.at(-1) === 'number';
  const next = text[offset];
  if (next === ':' && text[offset - 1] === '"')
    return `A ${inList ? '"]" or "{"' : '"{"'} is missing before the name in`;
  if (inList) return next === '}' && path.length > 1 ? 'A "]" is missing before' : undefined;
  const isListOpen = path.some(step => typeof step === 'number');
  return isListOpen && /[\]{]/.test(next) ? 'A "}" is missing before' : undefined;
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
