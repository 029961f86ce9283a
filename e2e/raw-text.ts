import type { Page } from '@playwright/test';
import { enUS } from '../src/i18n/tables/en-US';

const textKey = String.raw`\b(${Object.keys(enUS).join('|')})\.[a-z]\w+`;
const rawText = String.raw`undefined|NaN|\bnull\b|Invalid Date|\[object |\{\{|${textKey}`;

/** An init script, so it must be self-contained. */
function reportRawText(source: string) {
  const pattern = new RegExp(source);
  const attributeFilter = ['aria-label', 'aria-description', 'aria-valuetext', 'placeholder', 'alt'];

  function check(node: Node) {
    if (node.parentElement?.matches('script, style')) return;
    const texts =
      node instanceof Element ? attributeFilter.map((name) => node.getAttribute(name)) : [node.nodeValue];
    for (const text of texts)
      if (text && pattern.test(text)) window.onRawText(`${location.pathname}: ${text}`);
  }
  function checkTree(node: Node) {
    check(node);
    node.childNodes.forEach(checkTree);
  }

  new MutationObserver((mutations) => {
    for (const { target, addedNodes } of mutations) {
      check(target);
      addedNodes.forEach(checkTree);
    }
  }).observe(document, { subtree: true, childList: true, characterData: true, attributeFilter });
}

declare global {
  interface Window {
    onRawText: (line: string) => void;
  }
}

/**
 * Collects each text and label that shows a missing value, a text key or an unfilled placeholder, even for a single
 * render. The returned set keeps growing across reloads.
 */
export async function watchForRawText(page: Page) {
  const found = new Set<string>();
  await page.exposeFunction('onRawText', (line: string) => void found.add(line));
  await page.addInitScript(reportRawText, rawText);
  return found;
}
