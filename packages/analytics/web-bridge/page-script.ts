/** A JSON literal that is also safe inside a script element and in engines that end a line at U+2028. */
const toLiteral = (value: string | null) =>
  JSON.stringify(value).replace(
    /[<\u2028\u2029]/g,
    (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );

/** Runs in the page before its content. It ends in `true` because a web view needs a value that it can serialise. */
export const buildPageScript = (firebaseAppId: string | null) => `(function () {
  var appId = ${toLiteral(firebaseAppId)};
  function postMessage(message) {
    var channel = window.ReactNativeWebView;
    if (!channel || typeof channel.postMessage !== 'function') return;
    channel.postMessage(typeof message === 'string' ? message : JSON.stringify(message));
  }

  var bridge = (window.ZAWebBridge = window.ZAWebBridge || {});
  bridge.postMessage = postMessage;
  bridge.getFirebaseAppId = function () { return appId; };
  if (appId !== null) bridge.zaFirebaseAppId = appId;

  window.webkit = window.webkit || {};
  window.webkit.messageHandlers = window.webkit.messageHandlers || {};
  window.webkit.messageHandlers.ZAWebBridge = { postMessage: postMessage };
})();
true;`;
