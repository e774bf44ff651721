import { parseSync, Visitor } from 'vite';

// Finds all texts in a source file that players may see.

/** Placeholder for a value known only at runtime: a number, a word or a picture. */
export const VALUE = '□';

// biome-ignore lint/suspicious/noExplicitAny: the parser's tree, of which a few nodes concern us
type Node = any;

/**
 * Properties whose values players never read, such as class names, SVG paths and published names.
 */
const IGNORED_PROPERTIES =
  /^(class(Name)?|style|id|d|src|href|type|role|viewBox|key|dataset|method|banned|logic|rules|engine)$/;
const TYPES = /^(TS(Type|Interface|Literal)|Import(?!Expression)|Export(All|Specifier))/;
const TEXT_NODES =
  /^(Literal|TemplateLiteral|BinaryExpression|ConditionalExpression|LogicalExpression)$/;
const LISTS = /^(Object|Array)Expression$/;
const WRAPS =
  /^(ParenthesizedExpression|TSAsExpression|TSSatisfiesExpression|TSNonNullExpression)$/;

/** Whether an expression creates a text or an element. */
const createsText = ({ type, callee }: Node): boolean =>
  TEXT_NODES.test(type) || callee?.name === 'el';

const nameOf = ({ key }: Node): string => key?.name ?? key?.value ?? '';

/** Joins one text of each part, in every possible combination. */
const joined = (parts: string[][]): string[] =>
  parts.reduce((texts, part) => texts.flatMap(text => part.map(next => text + next)), ['']);

export function sentences(file: string, source: string): string[] {
  const { program } = parseSync(file, source);
  const found: string[] = [];

  /**
   * Constants and one-line functions that contain texts. They are evaluated where another text uses
   * them.
   */
  const named: { name: string; start: number; value: Node }[] = [];
  const embedded = new Set<Node>();
  const usedAlone = new Set<Node>();
  const evaluating = new Set<Node>(); // being evaluated; prevents endless recursion
  new Visitor({
    VariableDeclaration({ kind, declarations }: Node) {
      for (const { id, init, start } of kind === 'const' ? declarations : []) {
        const value = init?.type === 'ArrowFunctionExpression' ? init.body : init;
        if (value && (createsText(value) || LISTS.test(value.type)))
          named.push({ name: id.name, start, value });
      }
    },
  }).visit(program);

  const find = ({ name, start }: Node): Node =>
    named.findLast(each => each.name === name && each.start < start)?.value;

  function byName(node: Node): string[] {
    const value = find(node);
    if (!value || !createsText(value) || evaluating.has(value)) return [VALUE];
    evaluating.add(value);
    embedded.add(value);
    const texts = textsOf(value);
    evaluating.delete(value);
    return texts;
  }

  /** Returns all texts of a list or record from which the code picks one at runtime. */
  function anyOf(node: Node): string[] {
    const list = node.type === 'Identifier' ? find(node) : node;
    if (!list || !LISTS.test(list.type)) return [VALUE];
    const values = (list.elements ?? list.properties.map((each: Node) => each.value)).filter(
      Boolean,
    );
    if (!values.length || !values.every((each: Node) => TEXT_NODES.test(each.type))) return [VALUE];
    embedded.add(list);
    return values.flatMap((each: Node) => textsOf(each));
  }

  /** Returns all texts that an expression may produce. */
  function textsOf(node: Node): string[] {
    if (WRAPS.test(node.type)) return textsOf(node.expression);
    if (node.type === 'Literal') return [typeof node.value === 'string' ? node.value : VALUE];
    if (node.type === 'Identifier') return byName(node);
    if (node.type === 'MemberExpression' && node.computed) return anyOf(node.object);
    if (node.type === 'TemplateLiteral') {
      const values = node.expressions.map((each: Node) => textsOf(each));
      return joined(
        node.quasis.flatMap((each: Node, i: number) => [[each.value.cooked], values[i] ?? ['']]),
      );
    }
    if (node.type === 'BinaryExpression')
      return node.operator === '+' ? joined([textsOf(node.left), textsOf(node.right)]) : [VALUE];
    if (node.type === 'ConditionalExpression') {
      visit(node.test);
      const texts = [...textsOf(node.consequent), ...textsOf(node.alternate)];
      // Leaves out an empty branch if the other one is a value known only at runtime.
      return texts.includes(VALUE) ? texts.filter(Boolean) : texts;
    }
    if (node.type === 'LogicalExpression') {
      if (node.operator !== '&&')
        return [...textsOf(node.left), ...textsOf(node.right)].filter(Boolean);
      visit(node.left);
      return ['', ...textsOf(node.right)];
    }
    if (node.type === 'CallExpression') {
      if (node.callee.name === 'el') return element(node.arguments);
      if (node.callee.name === 'drawing') return ['<svg></svg>'];
      if (/^(b|bold)$/.test(node.callee.name))
        return textsOf(node.arguments[0]).map(text => `<b>${text}</b>`);
      if (node.callee.type === 'Identifier' && node.arguments.length <= 1) {
        node.arguments.forEach(visit);
        return byName(node.callee);
      }
    }
    visitChildren(node);
    return [VALUE];
  }

  function element([tag, props, ...children]: Node[]): string[] {
    if (props) visit(props);
    const texts = joined(
      children.flatMap((child, i) => [[i > 0 ? '<!---->' : ''], textsOf(child)]),
    );
    const own = props?.properties?.some((each: Node) => nameOf(each) === 'data-noi18n');
    const name = tag.value ?? 'div';
    return texts.map(text => (name === 'br' ? '<br>' : `<${name}>${own ? VALUE : text}</${name}>`));
  }

  function visit(node: Node): void {
    const isMail = node.callee?.object?.property?.name === 'mail'; // e-mails are only in Romanian
    if (isMail || TYPES.test(node.type)) return;
    if (node.type === 'Identifier') usedAlone.add(find(node));
    else if (node.type === 'Property') {
      if (!IGNORED_PROPERTIES.test(nameOf(node))) visit(node.value);
    } else if (node.type === 'VariableDeclarator') {
      const { init } = node;
      if (named.some(({ value }) => value === init?.body)) init.params.forEach(visit);
      else if (init && !named.some(({ value }) => value === init)) visit(init);
    } else if (node.type === 'SwitchCase') node.consequent.forEach(visit);
    else if (node.type === 'MemberExpression') {
      if (node.object.type !== 'Literal') visit(node.object);
      if (node.computed) visit(node.property);
    } else if (node.type === 'SpreadElement' && node.argument.type === 'Literal') return;
    else if (node.type === 'BinaryExpression' && node.operator !== '+') return;
    else if (createsText(node)) found.push(...textsOf(node));
    else visitChildren(node);
  }

  function visitChildren(node: Node): void {
    for (const value of Object.values(node).flat() as Node[]) if (value?.type) visit(value);
  }

  visit(program);
  for (const { value } of named.toReversed())
    if (!embedded.has(value) || usedAlone.has(value)) visit(value);
  return found;
}
