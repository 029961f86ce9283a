/** The design sizes of the icons, in points. */
export const ICON_SIZE_MAP = { xs: 12, sm: 16, md: 24, lg: 32 } as const;

export type IconSize = keyof typeof ICON_SIZE_MAP;

export const ICON_PIXEL_SIZES = [12, 16, 24, 32] as const;
