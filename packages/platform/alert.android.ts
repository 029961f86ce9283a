/*
 * Passes the alert's fields on to React Native's own dialog.
 */
import { Alert as PhoneAlert } from 'react-native';
import type { Alert } from './alert';

export const showAlert = ({ title, message, buttons }: Alert): void =>
  PhoneAlert.alert(title, message, buttons);
