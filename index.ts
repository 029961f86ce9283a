// First what background tasks need too.
import './src/shell/services';
import 'expo-router/entry';
