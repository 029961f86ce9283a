// Background tasks need these without the application, so they come first.
import './src/shell/services';
import './src/shell/router';
