// Written by tools/icons/build-glyph-font.ts.
/** The characters in common-glyphs.ttf. */
export const commonGlyphs =
  'U+f0040-f0047,U+f00b0-f00b7,U+f0100-f0107,U+f0110-f0117,U+f0128-f012f,U+f0130-f0137,U+f0358-f035f,U+f03b0-f03b7,U+f03b8-f03bf,U+f0410-f0417,U+f04d0-f04d7,U+f04e0-f04e7,U+f04e8-f04ef,U+f05a0-f05a7,U+f05a8-f05af,U+f05b0-f05b7,U+f05b8-f05bf,U+f0668-f066f,U+f06e0-f06e7,U+f0760-f0767,U+f0780-f0787,U+f07f0-f07f7,U+f0828-f082f,U+f0aa0-f0aa7,U+f0ab8-f0abf,U+f0b08-f0b0f,U+f0b58-f0b5f,U+f0bb8-f0bbf,U+f0c38-f0c3f,U+f0d88-f0d8f,U+f0e70-f0e77,U+f0f28-f0f2f,U+f0ff8-f0fff,U+f10f0-f10f7,U+f10f8-f10ff,U+f1100-f1107,U+f1158-f115f,U+f11e0-f11e7,U+f12b0-f12b7,U+f12f8-f12ff,U+f1300-f1307,U+f1308-f130f,U+f1310-f1317,U+f1318-f131f,U+f1338-f133f,U+f1388-f138f';
