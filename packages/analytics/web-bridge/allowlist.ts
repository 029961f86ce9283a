import { getBuildExtras } from '@packages/platform/build-extras';
import { warn } from './warn';

export type WebBridgeAllowlist = {
  /** Whether `hosts` and `patterns` are ignored ("default"), replace the default domains, or extend them. */
  mode?: 'default' | 'replace' | 'extend';
  /** Admits pages without a host, such as blank and data pages. */
  allowNullHost?: boolean;
  hosts?: string[];
  /** Regular expressions, each of which must match a whole host name. */
  patterns?: string[];
};

/** A backslash ends the authority too: browsers read "https://a\@b" as a page of host a. */
export function hostFromUrl(url: string | null | undefined): string | null {
  const authority = /^[a-z][a-z\d+.-]*:\/\/([^/\\?#]*)/i.exec(url ?? '')?.[1] ?? '';
  const [host] = authority.slice(authority.lastIndexOf('@') + 1).split(':');
  return host || null;
}

function compilePattern(pattern: string): RegExp[] {
  try {
    // Compiled alone first: an unbalanced "a)|(?:b" would be valid inside the group, and escape its anchors.
    const { source } = new RegExp(pattern);
    return [new RegExp(`^(?:${source})$`, 'i')];
  } catch {
    warn(`invalid allowlist pattern '${pattern}' ignored`);
    return [];
  }
}

function readDefaultDomains(): string[] {
  const settings = getBuildExtras().settings as { webBridgeDomains?: string } | undefined;
  return settings?.webBridgeDomains?.split(',') ?? [];
}

export function createHostCheck({
  mode,
  allowNullHost = false,
  hosts = [],
  patterns = [],
}: WebBridgeAllowlist = {}) {
  const defaultDomains = readDefaultDomains();
  const listedHosts = new Set(hosts.map((host) => host.toLowerCase()));
  const expressions = patterns.flatMap(compilePattern);

  const isDefault = (host: string) =>
    defaultDomains.some((domain) => host === domain || host.endsWith(`.${domain}`));
  const isListed = (host: string) =>
    listedHosts.has(host) || expressions.some((pattern) => pattern.test(host));

  return function isAllowed(pageHost: string | null): boolean {
    if (pageHost === null) return allowNullHost;
    const host = pageHost.toLowerCase();
    if (mode === 'replace') return isListed(host);
    return isDefault(host) || (mode === 'extend' && isListed(host));
  };
}
