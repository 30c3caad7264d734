import { type AccountRequest, type RequestOf, sendToService } from '@contract/account';
import { backendBaseUrl } from './backendBaseUrl';
import { lastToken, noteIfForgotten } from './session';

/**
 * Sends a request in the name of the signed-in user: null, with nothing sent, when there is no
 * token. After a 401 the user is asked to sign in again; a network failure rejects.
 */
export async function requestAsUser<R extends AccountRequest>(
  request: R,
  payload: RequestOf<R>,
  signal?: AbortSignal,
): Promise<Response | null> {
  const token = await lastToken();
  if (!token) return null;
  const reply = await sendToService(await backendBaseUrl(), request, payload, token, signal);
  // A late response to an earlier session must not end the present one.
  if ((reply.ok || reply.status === 401) && (await lastToken()) === token)
    noteIfForgotten(!reply.ok);
  return reply;
}

/** What a refusal says to the user, if it says anything. */
export async function replyErrorText(reply: Response): Promise<string | undefined> {
  // Ignored: the status says enough.
  const body = await reply.json().catch(() => null);
  return errorTextOf(body?.detail) || errorTextOf(body?.message) || undefined;
}

function errorTextOf(value: unknown): string {
  if (!value) return '';
  if (Array.isArray(value)) {
    const texts = value.map((item) =>
      typeof item === 'string' ? item : item?.msg || item?.message,
    );
    return texts.filter(Boolean).join('; ');
  }
  if (typeof value !== 'object') return String(value);
  const { message, msg, detail } = value as Record<string, unknown>;
  return errorTextOf(message || msg || detail);
}
