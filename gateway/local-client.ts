import type { IncomingMessage } from 'node:http';
import { BlockList } from 'node:net';

const loopback = new BlockList();
loopback.addSubnet('127.0.0.0', 8);
loopback.addAddress('::1', 'ipv6');
const localHost = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/i;

/**
 * Whether a request comes from a program on this machine, such as a test. Other machines connect from another address,
 * and a web page sends its origin, or its own host name if that resolves to this machine (DNS rebinding).
 */
export function isLocalProgram({ headers, socket }: IncomingMessage): boolean {
  const { remoteAddress, remoteFamily } = socket;
  const isFromHere =
    !!remoteAddress && loopback.check(remoteAddress, remoteFamily === 'IPv6' ? 'ipv6' : 'ipv4');
  return isFromHere && headers.origin === undefined && localHost.test(headers.host ?? '');
}
