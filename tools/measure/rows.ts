/** What a value may be at most, or with `atLeast` what it has to reach. */
type Aim = { limit: number; text?: string; atLeast?: boolean };

export type Row = {
  name: string;
  value: number;
  /** What the value is compared with: the baseline's, unless the name says otherwise. */
  base?: number;
  aim?: Aim;
  format?: (value: number) => string;
};

/** The base and the aim of a row whose aim is a multiple of its base. */
export const atMostTimes = (factor: number, base: number) => ({
  base,
  aim: { limit: factor * base, text: `${factor} times` },
});

export const inMegabytes = (bytes: number) => `${(bytes / 1e6).toFixed(2)} MB`;
export const inKilobytes = (bytes: number) => `${Math.round(bytes / 1e3)} kB`;
export const inMilliseconds = (ms: number) => `${Math.round(ms)} ms`;
export const inPercent = (share: number) => `${(share * 100).toFixed(1)} %`;

const isMet = (value: number, { limit, atLeast }: Aim) => (atLeast ? value >= limit : value <= limit);

export function toMarkdown(rows: Row[]): string {
  const lines = rows.map(({ name, value, base, aim, format = String }) => [
    name,
    format(value),
    ...(base ? [format(base), (value / base).toFixed(2)] : ['', '']),
    ...(aim ? [aim.text ?? format(aim.limit), isMet(value, aim) ? 'yes' : 'no'] : ['', '']),
  ]);
  const heads = ['Measure', 'Value', 'Baseline', 'Ratio', 'Aim', 'Met'];
  return [heads, heads.map(() => '---'), ...lines].map((cells) => `| ${cells.join(' | ')} |`).join('\n');
}
