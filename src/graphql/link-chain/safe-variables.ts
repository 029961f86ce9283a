const text = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** About a kilometre: enough to find a fault, too little to find a person. */
const hundredths = (value: unknown) =>
  typeof value === 'number' ? String(Math.round(value * 100) / 100) : undefined;

/** The allow-list of variables that may reach telemetry. */
const SAFE_VARIABLES: {
  name: string;
  attribute: string;
  describe: (value: unknown) => string | undefined;
}[] = [
  {
    name: 'woeid',
    attribute: 'woeid',
    describe: (value) => (typeof value === 'number' ? String(value) : text(value)),
  },
  { name: 'unit', attribute: 'unit', describe: text },
  { name: 'lang', attribute: 'lang', describe: text },
  { name: 'latitude', attribute: 'lat', describe: hundredths },
  { name: 'longitude', attribute: 'lng', describe: hundredths },
  { name: 'query', attribute: 'query_present', describe: (value) => (text(value) ? 'true' : undefined) },
];

/** Looks among the top-level variables first, then inside `input`: documents use both forms. */
export function safeVariableProperties(variables: Record<string, unknown> = {}): Record<string, string> {
  const input = variables.input as Record<string, unknown> | null | undefined;
  const described = SAFE_VARIABLES.flatMap(({ name, attribute, describe }) => {
    const value = describe(variables[name] ?? input?.[name]);
    return value === undefined ? [] : [[`graphql.variables.${attribute}`, value]];
  });
  return Object.fromEntries(described);
}
