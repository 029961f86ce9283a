/*
 * Expands a compact table of text ramps into the typography tokens. Each ramp yields a plain and
 * an emphasized record with the same size, line height and letter spacing, so the two can differ
 * only in face.
 */
import { fontStack } from './font-stack';

export const font = {
  sans: fontStack('ZarvoProductSans'),
  'sans-alt': fontStack('CentraNo2-Book'),
  serif: fontStack('Gelica-Regular'),
  'serif-alt': fontStack('Gelica-Regular'),
  mono: fontStack('RobotoMono-Regular'),
  icons: 'lorix-icons',
};

type Face = { fontFamily: string; fontWeight: number };
type TextRamp = Face & { fontSize: number; letterSpacing: number; lineHeight: number };

const regular: Face = { fontFamily: fontStack('ZarvoProductSans'), fontWeight: 400 };
const book: Face = { fontFamily: fontStack('ZarvoProductSans'), fontWeight: 450 };
const medium: Face = { fontFamily: fontStack('ZarvoProductSans-Medium'), fontWeight: 600 };
const displayMedium: Face = { fontFamily: fontStack('CentraNo2-Medium'), fontWeight: 500 };
const displayBold: Face = { fontFamily: fontStack('CentraNo2-Bold'), fontWeight: 700 };

type Ramp = { size: number; line: number; spacing?: number; plain?: Face; emphasized?: Face };

const display = { spacing: -0.8, plain: displayMedium, emphasized: displayBold };

/**
 * The satisfies check keeps the literal keys, from which RampName is derived; a Record annotation
 * would widen them to string. The ui ramps look the same in both forms: ui1 sets its plain face to
 * medium, already the emphasized default, and ui2 sets its emphasized face to regular, already the
 * plain default.
 */
const ramps = {
  display1: { size: 36, line: 40, ...display },
  display2: { size: 32, line: 35, ...display },
  display3: { size: 30, line: 33, ...display },
  title1: { size: 28, line: 34 },
  title2: { size: 24, line: 30 },
  title3: { size: 20, line: 24 },
  title4: { size: 18, line: 22 },
  headline1: { size: 18, line: 22 },
  body1: { size: 16, line: 22 },
  label1: { size: 18, line: 22 },
  label2: { size: 16, line: 20 },
  label3: { size: 14, line: 17.5 },
  label4: { size: 13, line: 15 },
  ui1: { size: 16, line: 20, plain: medium },
  ui2: { size: 16, line: 20, emphasized: regular },
  ui3: { size: 14, line: 15.4, plain: medium },
  ui4: { size: 14, line: 15.4, emphasized: regular },
  ui5: { size: 14, line: 17.5, plain: book, emphasized: book },
  ui6: { size: 14, line: 17.5, plain: book, emphasized: book },
  caption1: { size: 12, line: 13.5 },
  caption2: { size: 12, line: 13.5, spacing: 1 },
  legal1: { size: 11, line: 13.5 },
} satisfies Record<string, Ramp>;

export type RampName = keyof typeof ramps;
export type TypographyKey = RampName | `${RampName}/emphasized`;

/**
 * A ramp without faces gets regular and medium, and one without spacing gets 0. So title1 becomes
 * 28 on a line of 34 at weight 400, and title1/emphasized the same at weight 600. The cast
 * restores the key names that Object.fromEntries loses.
 */
export const typography = Object.fromEntries(
  Object.entries<Ramp>(ramps).flatMap(([name, { size, line, spacing = 0, plain, emphasized }]) => {
    const measures = { fontSize: size, lineHeight: line, letterSpacing: spacing };
    return [
      [name, { ...measures, ...(plain ?? regular) }],
      [`${name}/emphasized`, { ...measures, ...(emphasized ?? medium) }],
    ];
  }),
) as Record<TypographyKey, TextRamp>;

/** Strips the "/emphasized" suffix. */
export const rampOf = (key: TypographyKey) => key.split('/')[0] as RampName;
