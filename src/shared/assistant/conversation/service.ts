/*
 * Carries the assistant's two requests to the back end: one starts a question and gives a ticket,
 * the other asks with that ticket what has been written since. They fail in different ways:
 * `startQuestion` throws a message fit to show, while `pollAnswer` returns null, so that its
 * caller can count failures and try again. Nothing is kept between calls.
 */
import type { AssistantProgress, AssistantQuestion } from '@contract/assistantService';
import { askBackEnd } from '@/store/account/askBackEnd';
import { backendBaseUrl } from '@/store/account/backendBaseUrl';
import { sessionToken } from '@/store/account/session';
import { failedTo, logFailure } from '@/utils/errorReports';

/**
 * Both limits are for a single request, not for the whole answer.
 */
const START_LIMIT_MS = 60_000;
const POLL_LIMIT_MS = 20_000;

export const UNREACHABLE = 'Could not reach ZA Riv -- check your connection.';

/** Fails with a message for the user; otherwise gives the question's ticket. */
export async function startQuestion(question: Omit<AssistantQuestion, 'token'>): Promise<string> {
  const reply = await post(question).catch(failedTo('ask the assistant', null));
  if (!reply) throw new Error(UNREACHABLE);
  // Comes before the body is read, so the service's own detail never replaces this message.
  if (reply.status === 401) throw new Error('Please sign in again to use ZA Riv.');
  // A body that isn't JSON counts as empty: with an error status the user sees that status,
  // otherwise the service counts as unreachable.
  const body = await reply.json().catch(failedTo("read the assistant's reply", null));
  if (!reply.ok) {
    const detail = typeof body?.detail === 'string' && body.detail;
    throw new Error(detail || `ZA Riv is unavailable right now (${reply.status}).`);
  }
  if (!body?.id) throw new Error(UNREACHABLE);
  // The id may come as a number; 1 becomes "1".
  return String(body.id);
}

async function post(question: Omit<AssistantQuestion, 'token'>): Promise<Response> {
  const token = (await sessionToken()) ?? '';
  return askBackEnd(await backendBaseUrl(), '/ai/ask/start', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ token, ...question } satisfies AssistantQuestion),
    signal: AbortSignal.timeout(START_LIMIT_MS),
  });
}

/** What came since, "lost" for a question that the service no longer knows, or null for a failure. */
export async function pollAnswer(
  ticket: string,
  since: number,
  hasSources: boolean,
): Promise<Partial<AssistantProgress> | 'lost' | null> {
  // The ticket is escaped, since it may hold any character: "T 1" becomes "T%201".
  const query = `id=${encodeURIComponent(ticket)}&since=${since}&have_sources=${hasSources ? 1 : 0}`;
  try {
    const signal = AbortSignal.timeout(POLL_LIMIT_MS);
    const reply = await askBackEnd(await backendBaseUrl(), `/ai/ask/poll?${query}`, { signal });
    // Must precede the check of `ok`, which would turn it into null and have a lost question
    // polled again.
    if (reply.status === 404) return 'lost';
    // The `await` keeps a broken body inside the `try`; without it the rejection would reach the
    // caller.
    return reply.ok ? await reply.json() : null;
  } catch (error) {
    logFailure('ask how far the answer is', error);
    return null;
  }
}
