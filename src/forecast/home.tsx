import { Box } from '@design-system';
import { ForecastScreen } from './forecast-screen';
import { Toolbar } from './toolbar';

/**
 * What the application shows first and keeps beneath everything else. The first run will come before it, the
 * privacy banner above it, and the tips of the first run around it.
 */
export function Home() {
  return (
    <Box flex="1">
      <ForecastScreen />
      <Toolbar />
    </Box>
  );
}
