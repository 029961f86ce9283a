import type { Settings } from './faults.ts';

type AnsweredRequest = {
  operationName: string;
  variables: unknown;
  /** Milliseconds since 1970 by the real clock */
  receivedAt: number;
  durationMs: number;
  status: number;
};

export type Session = { settings: Settings; requests: AnsweredRequest[] };

const MOST_SESSIONS = 200;
const MOST_REQUESTS = 2000;

/** One session per `x-gateway-session` header, so that parallel tests do not disturb each other. */
export function createSessions() {
  const sessions = new Map<string, Session>();
  return (name: string): Session => {
    const session = sessions.get(name) ?? { settings: {}, requests: [] };
    // Least recently used first: the oldest session is evicted.
    sessions.delete(name);
    sessions.set(name, session);
    if (sessions.size > MOST_SESSIONS) sessions.delete(sessions.keys().next().value!);
    return session;
  };
}

export function remember(session: Session, request: AnsweredRequest) {
  session.requests.push(request);
  if (session.requests.length > MOST_REQUESTS) session.requests.shift();
}
