/** Component tokens are written as a tree and flattened to paths such as "button/variant/primary/root/pressed". */

export type ComponentStyle = {
  backgroundColor?: string;
  borderColor?: string;
  borderRadius?: number;
  borderWidth?: number;
  boxShadow?: string;
  color?: string;
  fontFamily?: string;
  fontSize?: number;
  gap?: number;
  height?: number;
  iconSizeToken?: 'xs' | 'sm' | 'md' | 'lg';
  letterSpacing?: number;
  lineHeight?: number;
  opacity?: number;
  padding?: number;
  paddingHorizontal?: number;
  paddingVertical?: number;
  width?: number;
};

export const iconRecords = {
  xs: { fontSize: 12, lineHeight: 12, iconSizeToken: 'xs' as const },
  sm: { fontSize: 16, lineHeight: 16, iconSizeToken: 'sm' as const },
  md: { fontSize: 24, lineHeight: 24, iconSizeToken: 'md' as const },
  lg: { fontSize: 32, lineHeight: 32, iconSizeToken: 'lg' as const },
};

type State = 'rest' | 'pressed' | 'disabled' | 'invalid' | 'readonly';
/**
 * `satisfies` rejects a string that is not a `State`, but does not notice a state that is missing
 * here. A state left out would be walked into as if it were a part.
 */
const states = new Set<string>(['rest', 'pressed', 'disabled', 'invalid', 'readonly'] satisfies State[]);

/** Every path ends in a state, so a state marks a record. */
type Path<Tree> = {
  /**
   * A state ends the path and other keys go one level deeper: `{ root: { rest, pressed } }` gives
   * `root/rest` and `root/pressed`.
   */
  [Key in keyof Tree & string]: Key extends State ? Key : `${Key}/${Path<Tree[Key]>}`;
}[keyof Tree & string];

/**
 * Takes the path apart at its first slash: for `size/xs/root/rest` it steps into `size`, then
 * looks up `xs/root/rest` there.
 */
type RecordAt<Tree, P extends string> = P extends keyof Tree
  ? Tree[P]
  : P extends `${infer Head}/${infer Rest}`
    ? Head extends keyof Tree
      ? RecordAt<Tree[Head], Rest>
      : never
    : never;

type RecordsOf<Tree> = { [P in Path<Tree>]: RecordAt<Tree, P> };

/**
 * Fills `records` in place and stops at the first state key on each branch, storing its value
 * whole. So no component, variant or part can be named after a state, and a style outside a state
 * would be taken for another level.
 */
function addRecords(records: Record<string, unknown>, tree: object, path: string) {
  for (const [key, child] of Object.entries(tree)) {
    if (states.has(key)) records[path + key] = child;
    else addRecords(records, child, `${path}${key}/`);
  }
}

export function recordsByPath<Tree extends object>(tree: Tree): RecordsOf<Tree> {
  const records = {};
  addRecords(records, tree, '');
  return records as RecordsOf<Tree>;
}

/** Maps the values of a record and keeps its key type. */
export function mapTable<Name extends string, Row, Parts>(
  table: Record<Name, Row>,
  parts: (row: Row) => Parts,
) {
  return Object.fromEntries(Object.entries<Row>(table).map(([name, row]) => [name, parts(row)])) as Record<
    Name,
    Parts
  >;
}
