/** The build puts the fonts into the application, where the system finds them by their names. */
export function startFonts() {}
