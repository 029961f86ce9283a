/*
 * Reports problems of the web bridge as warnings under one shared prefix.
 */
import { reportDiagnostic } from '../diagnostics';

export const warn = (message: string) => reportDiagnostic('warning', `WebBridge: ${message}`, 'ZAWebBridge');
