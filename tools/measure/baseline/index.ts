import './languages';
import 'expo-router/entry';
