/** The slot above all screens for a frame-rate overlay while profiling. No build ships one. */
export const FpsDisplay = () => null;
