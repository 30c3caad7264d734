/*
 * Puts `askBackEnd` before a service that replies, fails, refuses or stays silent, and tells by
 * the `by` field whose reply came back. The module is imported anew for each case, because it
 * remembers for a while whether a service was away.
 */
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const replyWith = (status: number) => async () => Response.json({ by: 'service' }, { status });
const refuse = async () => Promise.reject(new TypeError('Failed to fetch'));
/**
 * Settles only through the signal, as a connection does that nobody answers.
 */
const beSilent = (_: string, { signal }: RequestInit = {}) =>
  new Promise<Response>((_, reject) =>
    signal?.addEventListener('abort', () => reject(signal.reason)),
  );

/** The service's reply to a look whether it is there, to the request, and the program's own status. */
test.each([
  ['replies', replyWith(200), replyWith(200), 200, 'service'],
  ['has a fault of its own', replyWith(200), replyWith(500), 200, 'service'],
  ['is out of reach', refuse, refuse, 200, 'own'],
  ['never answers', beSilent, beSilent, 200, 'own'],
  ['is down behind its web server', replyWith(502), replyWith(502), 200, 'own'],
  ['goes meanwhile', replyWith(200), refuse, 200, 'own'],
  ['is as unable as the program', replyWith(200), replyWith(503), 503, 'service'],
  ['is back, and knows the question alone', refuse, replyWith(200), 404, 'service'],
])('a service that %s', async (_, look, request, ownStatus, by) => {
  vi.resetModules();
  vi.useFakeTimers();
  // Fake timers do not move the clock of the real `AbortSignal.timeout`, so it is rebuilt on
  // `setTimeout`, which they do control.
  vi.spyOn(AbortSignal, 'timeout').mockImplementation((ms) => {
    const abort = new AbortController();
    setTimeout(() => abort.abort(new DOMException('late', 'TimeoutError')), ms);
    return abort.signal;
  });
  const service = 'https://church.example';
  // The look goes to the bare root; any other address is the request itself.
  vi.stubGlobal('fetch', (address: string, init?: RequestInit) =>
    (address === `${service}/` ? look : request)(address, init),
  );
  const invoke = vi.fn(async () => ({ status: ownStatus, body: { by: 'own' } }));
  vi.stubGlobal('quillmeridianHost', { settings: { accountService: service }, invoke });
  const { askBackEnd } = await import('./askBackEnd');
  const asked = askBackEnd(service, '/ai/ask/poll?id=a%20b&since=0');
  // Beyond the ten seconds that a look may take, so a silent service counts as away by now.
  await vi.advanceTimersByTimeAsync(15_000);
  expect(await (await asked).json()).toEqual({ by });
  // The host gets decoded fields: `a%20b` arrives as `a b`.
  const question = { name: 'GET /ai/ask/poll', fields: { id: 'a b', since: '0' } };
  for (const call of invoke.mock.calls) expect(call).toEqual(['own-back-ends', question]);
});
