import { createLruCache } from './lru-cache.ts';
import type { Settings } from './settings.ts';

type LoggedRequest = {
  operationName: string;
  variables: unknown;
  /** Epoch milliseconds by the real clock */
  receivedAt: number;
  durationMs: number;
  status: number;
};

export type Session = { settings: Settings; requests: LoggedRequest[] };

const MAX_SESSIONS = 200;
const MAX_LOGGED_REQUESTS = 2000;

/** One session per `x-gateway-session` header, so that parallel tests do not disturb each other. */
export function createSessions() {
  const cachedSession = createLruCache<Session>(MAX_SESSIONS);
  return (name: string) => cachedSession(name, () => ({ settings: {}, requests: [] }));
}

export function logRequest(session: Session, request: LoggedRequest) {
  session.requests.push(request);
  if (session.requests.length > MAX_LOGGED_REQUESTS) session.requests.shift();
}
