// The order matters: styles first, so that the first frame is dark; then the services that background tasks need too.
import '@design-system/theme/configure';
import './src/shell/services';
import 'expo-router/entry';
