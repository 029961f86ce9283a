/** In points. The native splash and the overlay that takes over from it must agree. */
export const androidSplashIconSize = 175;
