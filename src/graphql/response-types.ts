/** The type at a dotted path of a response, without the nulls that the schema allows at every step. */
export type At<Data, Path extends string> = Path extends `${infer Field}.${infer Rest}`
  ? At<At<Data, Field>, Rest>
  : Path extends keyof Data
    ? NonNullable<Data[Path]>
    : never;

/** The type of a list's non-null entries. */
export type Entry<List extends readonly unknown[] | null | undefined> = NonNullable<
  NonNullable<List>[number]
>;
