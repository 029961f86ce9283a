// The order matters: styles first, so that the first frame is dark; then the services that work without a screen.
import '@design-system/theme/configure';
import './src/shell/services';
import 'expo-router/entry';
