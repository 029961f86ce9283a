/*
 * Receives messages from the pages of a web view and logs them as analytics events. onMessage
 * checks the page's host, parses the text, lets buildEventFromWebMessage make the event and passes
 * it to ZAnalytics; a step that fails warns and ends the message there. The injected script gives
 * pages the function that sends these messages.
 */
import { isRecord } from '@packages/platform/is-record';
import { isParamValue, type ParamValue } from '../custom-params';
import { ZAnalytics } from '../z-analytics';
import { createHostCheck, hostFromUrl, type WebBridgeAllowlist } from './allowlist';
import { buildEventFromWebMessage } from './commands';
import { buildPageScript } from './page-script';
import { warn } from './warn';

type WebBridgeOptions = { allowlist?: WebBridgeAllowlist; firebaseAppId?: string };

/** A web view's message event. */
type MessageEvent = { nativeEvent: { url?: string | null; data: string } };

/**
 * Values that are no valid parameters become text here, so a null arrives as 'null' and [1, 2] as
 * '1,2'.
 */
function toParamValue(value: unknown): ParamValue {
  if (isParamValue(value)) return value;
  try {
    return String(value);
  } catch {
    // String() throws for an object that shadows toString, such as {"toString": 1}.
    return '[object Object]';
  }
}

function parseMessage(data: string) {
  let message: unknown;
  try {
    message = JSON.parse(data);
  } catch {
    warn('message data was not valid JSON');
    return undefined;
  }
  if (!isRecord(message) || typeof message.command !== 'string' || !isRecord(message.parameters)) {
    warn('invalid message format (expected { command: string, parameters: object })');
    return undefined;
  }
  const entries = Object.entries(message.parameters).map(
    ([key, value]) => [key, toParamValue(value)] as const,
  );
  return { command: message.command, params: Object.fromEntries(entries) };
}

/** Lets the pages of a web view log analytics events. Both members are named as the web view's properties. */
export function createWebBridge({ allowlist, firebaseAppId }: WebBridgeOptions = {}) {
  // Runs once per bridge: invalid patterns warn at creation, and later changes to the allowlist
  // object have no effect.
  const isAllowed = createHostCheck(allowlist);

  function onMessage({ nativeEvent: { url, data } }: MessageEvent): void {
    const host = hostFromUrl(url);
    if (!isAllowed(host)) {
      warn(`message from non-allowlisted host '${host}' was blocked`);
      return;
    }
    const message = parseMessage(data);
    // The spread order makes zWebBridge 'true' win over a value from the page.
    const event =
      message && buildEventFromWebMessage(message.command, { ...message.params, zWebBridge: 'true' });
    if (event) ZAnalytics.logEvent(event);
  }

  return { injectedJavaScriptBeforeContentLoaded: buildPageScript(firebaseAppId ?? null), onMessage };
}
