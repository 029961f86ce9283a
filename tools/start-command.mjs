/** The development server. It serves every source file to whoever can reach it: nobody but this machine. */
export const startCommand = (port) => ['expo', 'start', '--web', '--localhost', '--port', String(port)];
